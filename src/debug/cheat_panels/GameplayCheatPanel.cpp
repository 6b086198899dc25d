/*
 * Gives testers buttons that put pieces on the board or balls in the launcher. Choosing a power-up
 * prepares a piece and pauses the level; a later touch places it and lets the level go on. The
 * outer panel hands the level to the pieces panel, so its Start has to run before a power-up is
 * chosen.
 */
#include "debug/cheat_panels/GameplayCheatPanel.h"

#include "core/services/ServiceLocator.h"
#include "debug/Cheats.h"
#include "debug/shortcuts/ShortCutKinds.h"
#include "engine/assets/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/controls/Button.h"
#include "layers/balls/BallDefs.h"
#include "level/data/GameSettings.h"
#include "level/flow/LevelsBasedGameplay.h"

namespace DebugPanels {

REGISTER_COMPONENT(PiecesCheatPanel);
REGISTER_COMPONENT(BallInSpawnerCheatPanel);
REGISTER_COMPONENT(GameplayCheatPanel);

// --- power-ups

template <class Layer>
void PiecesCheatPanel::Offer(Button& button) {
    button.AddListener([this] {
        _pieceToAdd.emplace(-1).AddLayerDef<Layer>();
        // The touch that presses the button ends too, and without this its end would count as the
        // chosen place.
        _ignoreNextInput = true;
        _gameplay->PauseGame(true);
    });
}

void PiecesCheatPanel::Start() {
    Offer<PieceLayerStarDef>(*_starPUButton);
    Offer<PieceLayerDynamiteDef>(*_dynamitePUButton);
    Offer<PieceLayerFireworkDef>(*_fireworkPUButton);
    Offer<PieceLayerSuperStarDef>(*_superstarPUButton);
    Offer<PieceLayerGoldenDef>(*_goldenPUButton);
}

void PiecesCheatPanel::Update() {
    const auto& touches = Input::Touches();
    if (!touches.empty() && touches.front().phase == TouchPhase::Ended) Place(touches.front().position);
}

void PiecesCheatPanel::Place(const Vec2& screenPosition) {
    // The flag is used up only while a piece waits: the first ended touch clears it, the next one
    // places the piece.
    if (!_pieceToAdd || std::exchange(_ignoreNextInput, false)) return;
    PieceInBoardShortCut::Execute(screenPosition, *_pieceToAdd);
    Forget();
}

// Runs on disabling too, so that a level paused for a piece isn't left waiting. Without a piece it
// returns early and leaves a pause that others made alone.
void PiecesCheatPanel::Forget() {
    if (!_pieceToAdd) return;
    _pieceToAdd.reset();
    if (_gameplay) _gameplay->PauseGame(false);
}

// --- balls

void BallInSpawnerCheatPanel::Start() {
    // Each listener keeps its own tier by value: the button at index 0 passes 1, the one at index
    // 2 passes 3.
    for (std::size_t i = 0; i < _ballButtons.size(); ++i)
        _ballButtons[i]->AddListener([tier = int(i) + 1] { PieceInShooterShortCut::Execute(tier); });
}

// --- both

void GameplayCheatPanel::Start() {
    _toggleButton->AddListener([this] { OnTogglePressed(); });
    _piecesCheatPanel->Init(*World::FindFirst<LevelsBasedGameplay>());
    if (ServiceLocator::GetService<GameSettings>()->DebugSettings().hideGameplayCheatPanel) Owner().SetActive(false);
}

void GameplayCheatPanel::OnTogglePressed() {
    // Each panel is turned around by its own state, so if just one is showing, they change places.
    for (SceneObject* panel : {&_piecesCheatPanel->Owner(), &_ballInSpawnerCheatPanel->Owner()})
        panel->SetActive(!panel->IsActive());
}

// Stands in the level for the panel. Without a tester there is none.
class GameplayCheatPanelPlace : public Component {
protected:
    void Start() override {
        if (Cheats::AreAllowed()) Assets::Get<Template>("debug/GameplayCheatPanel")->Instantiate(&Owner());
    }
};
REGISTER_COMPONENT(GameplayCheatPanelPlace);

}  // namespace DebugPanels
