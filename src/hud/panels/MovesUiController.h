#pragma once
#include "engine/tasks/Routine.h"
#include "hud/panels/MovesUi.h"

// By this the level changes the counter of moves; without one on the screen it does nothing.
class MovesUiController : public Object {
public:
    ~MovesUiController() { _counting.Stop(); }

    void Init(MovesUi& movesUi);
    void Deinit() { _movesUi = nullptr; }

    int UpdateMoves(bool animated);  // to those that remain; gives them
    void SetRemainingMoves() { UpdateMoves(false); }
    void SetMoves(int moves, bool animated);
    void SetPunchEffect();
    void SetAnimationSpeed(bool isFast);
    SceneObject* TextTransform() const { return _movesUi ? &_movesUi->TextRootTransform() : nullptr; }

    // Counts up one by one, from what is shown.
    Routine AddBallsAnimatedRoutine(int moves, float ballDelay);

private:
    Routine CountUp(int moves, float ballDelay);

    Ref<MovesUi> _movesUi;
    int _moves = 0;
    Routine _counting;
};
