#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"

class GameSettings;
class PieceLimitRotationBehavior;
class PiecesManager;

// Gives what is tuned while the game runs to the pieces that are there already.
class GameSettingsObserver : public Component {
public:
    FIELDS(_piecesManager)

protected:
    void Awake() override;

private:
    void OnDataChanged();
    void UpdatePhysics();
    void UpdateRotationLimits();

    Link<PiecesManager> _piecesManager;
    GameSettings* _gameSettings = nullptr;
    std::vector<PieceLimitRotationBehavior*> limitBehaviours;
};
