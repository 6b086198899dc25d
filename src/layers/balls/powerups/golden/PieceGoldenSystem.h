/*
 * Receives each piece that is ready to act and keeps what paying its coins needs: the coins UI and
 * the level it is given, and a rewards system its constructor does not take.
 */
#pragma once
#include "level/flow/systems/GameplaySystemBasedOnReadyToAct.h"

class GameplayLateralCoinsUiController;
class Level;
class RewardsSystem;

// Has golden balls pay their coins, beside the board.
class PieceGoldenSystem : public GameplaySystemBasedOnReadyToAct {
public:
    PieceGoldenSystem(PiecesManager& piecesManager, GameplayLateralCoinsUiController& uiController, const Level& level);

protected:
    void OnPieceLayerReadyToAct(Piece& piece) override;

private:
    void OnCoinsPaid();

    GameplayLateralCoinsUiController& _uiController;
    const Level& _level;
    RewardsSystem& _rewardsSystem;
};
