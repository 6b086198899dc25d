#pragma once
#include "engine/scene/SceneObject.h"

class GameplayStateVariable;

// What a phone's back key does: while a level is played it asks whether to leave; anywhere else the game steps into the
// background, as it does for the home key.
class AndroidBackButtonHandler : public Component {
public:
    FIELDS(_gameplayState)

protected:
    void Update() override;

private:
    bool OpenQuitPopup() const;

    Link<GameplayStateVariable> _gameplayState;
};
