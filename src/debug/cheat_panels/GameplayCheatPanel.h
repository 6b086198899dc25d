#pragma once
#include <optional>

#include "engine/scene/SceneObject.h"
#include "pieces/PieceDefinition.h"

class Button;
class LevelsBasedGameplay;

namespace DebugPanels {

// A power-up for the place that the tester touches next. The level waits for it.
class PiecesCheatPanel : public Component {
public:
    void Init(LevelsBasedGameplay& gameplay) { _gameplay = &gameplay; }

    FIELDS(_starPUButton, _dynamitePUButton, _fireworkPUButton, _superstarPUButton, _goldenPUButton)

protected:
    void Start() override;
    void Update() override;
    void OnDisable() override { Forget(); }

private:
    template <class Layer>
    void Offer(Button& button);
    void Place(const Vec2& screenPosition);
    void Forget();

    Link<Button> _starPUButton, _dynamitePUButton, _fireworkPUButton, _superstarPUButton, _goldenPUButton;
    std::optional<PieceDefinition> _pieceToAdd;
    Ref<LevelsBasedGameplay> _gameplay;
    bool _ignoreNextInput = false;  // the touch that chose it
};

// Another ball for the launcher: the first button's is the last one drawn, each further button's one number higher.
class BallInSpawnerCheatPanel : public Component {
public:
    FIELDS(_ballButtons)

protected:
    void Start() override;

private:
    std::vector<Link<Button>> _ballButtons;
};

// What testers find beside the board of a level.
class GameplayCheatPanel : public Component {
public:
    void OnTogglePressed();

    FIELDS(_toggleButton, _piecesCheatPanel, _ballInSpawnerCheatPanel)

protected:
    void Start() override;

private:
    Link<Button> _toggleButton;
    Link<PiecesCheatPanel> _piecesCheatPanel;
    Link<BallInSpawnerCheatPanel> _ballInSpawnerCheatPanel;
};

}  // namespace DebugPanels
