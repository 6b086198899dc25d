/*
 * Forwards the level's changes to the counter on screen and remembers the number, so that it can
 * still answer when there is no counter.
 */
#include "hud/panels/MovesUiController.h"

void MovesUiController::Init(MovesUi& movesUi) {
    _movesUi = movesUi;
    SetRemainingMoves();
}

int MovesUiController::UpdateMoves(bool animated) {
    if (_movesUi) _moves = _movesUi->SetRemainingMoves(animated);
    return _moves;
}
void MovesUiController::SetMoves(int moves, bool animated) {
    _moves = moves;
    if (_movesUi) _movesUi->SetMoves(moves, animated);
}
void MovesUiController::SetPunchEffect() {
    if (_movesUi) _movesUi->SetPunchEffect();
}
void MovesUiController::SetAnimationSpeed(bool isFast) {
    if (_movesUi) _movesUi->SetAnimationSpeed(isFast);
}

Routine MovesUiController::AddBallsAnimatedRoutine(int moves, float ballDelay) {
    // Two counts at once would overwrite each other's numbers.
    _counting.Stop();
    return _counting = CountUp(moves, ballDelay);
}

Routine MovesUiController::CountUp(int moves, float ballDelay) {
    const int start = _movesUi ? _movesUi->Moves() : _moves;
    for (int i = 0; i < moves; ++i) {
        // From 5 with three moves it shows 6, 7 and 8, a delay after each; only the display
        // changes here, not the level's moves.
        SetMoves(start + i + 1, false);
        co_await Seconds(ballDelay);
    }
    co_await NextFrame();
}
