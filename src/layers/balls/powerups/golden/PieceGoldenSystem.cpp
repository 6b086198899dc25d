/*
 * Turns a golden ball that is ready to act into coins flying to the player's counter, and removes
 * the ball. The counter is shown before the coins start and hidden by the callback of the action
 * that finishes last.
 */
#include "layers/balls/powerups/golden/PieceGoldenSystem.h"

#include "core/services/ServiceLocator.h"
#include "economy/rewards/RewardsSystem.h"
#include "hud/HudController.h"
#include "hud/panels/GameplayLateralCoinsUiController.h"
#include "layers/balls/powerups/golden/CoinsToDestinationAction.h"
#include "layers/balls/powerups/golden/PieceLayerGolden.h"
#include "level/board/Level.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "pieces/making/PiecesManager.h"

REGISTER_GAMEPLAY_SYSTEM(PieceGoldenSystem, 2, level.PiecesManager(),
                         level.HudController().GameplayLateralCoinsController(), *level.CurrentLevel());

PieceGoldenSystem::PieceGoldenSystem(PiecesManager& piecesManager, GameplayLateralCoinsUiController& uiController,
                                     const Level& level)
    : GameplaySystemBasedOnReadyToAct(piecesManager),
      _uiController(uiController),
      _level(level),
      _rewardsSystem(*ServiceLocator::GetService<RewardsSystem>()) {}

void PieceGoldenSystem::OnPieceLayerReadyToAct(Piece& piece) {
    auto* golden = piece.PieceLayers().GetActiveLayer<PieceLayerGolden>();
    if (!golden) return;
    // Tells below whether the piece still exists after the new ball was made.
    const Ref<Piece> paid = piece;
    const Vec3 counter = _uiController.GetCoinsWorldPosition();
    // Has to come before the action: one without coins reports back while it is being made, and
    // showing the counter after that would leave it up.
    _uiController.Show();
    AddAction<CoinsToDestinationAction>(_rewardsSystem, *golden, counter, _level.GetAnimationBounds(),
                                        [this] { OnCoinsPaid(); });
    // The coins are already out by now, since they are made from the layer of this piece.
    if (golden->HasToCreateBall()) _piecesManager.CreateUpgradedAnimatedBallWithDamage(piece, {-1, 0, 0});
    if (paid) _piecesManager.DestroyPiece(piece);
}

// The counter stays until the last golden ball has paid.
void PieceGoldenSystem::OnCoinsPaid() {
    // With three balls and two of them paid, the counter stays; the action that calls this already
    // counts as finished.
    if (std::ranges::all_of(_actions, &PieceSystemAction::Finished)) _uiController.Hide();
}
