#pragma once
#include "core/services/System.h"

// The score of the running level, and the stars that it earned.
class GameScoreSystem : public Corvex::System {
public:
    const Reactive<int>& CurrentScore() const { return _currentScore; }
    int StarsEarnedForLevel() const { return _starsEarnedForLevel; }

private:
    Reactive<int> _currentScore;
    int _starsEarnedForLevel = 0;
};
