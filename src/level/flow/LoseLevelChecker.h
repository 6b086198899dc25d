#pragma once

class GoalsSystem;
class LevelSnapshot;
class PiecesManager;
enum class GameplayState;

// Decides that a level is lost: when no moves are left and the board has come to rest, or never does.
class LoseLevelChecker {
public:
    LoseLevelChecker();

    // The state to go on with: the current one, or Lose.
    GameplayState GoingToCheckLose(GameplayState current, const LevelSnapshot& levelSnapshot,
                                   const GoalsSystem& goalsSystem, const PiecesManager& piecesManager);
    void Reset() { _safetyLoseTimer.Reset(); }

    class TimeChecker {
    public:
        explicit TimeChecker(float maxTime) : _maxTime(maxTime) {}
        void Reset(float maxTime) { *this = TimeChecker(maxTime); }
        void Reset() { _timer = 0; }
        bool UpdateAndCheck();  // once a frame; begins anew when the time is up

    private:
        float _maxTime, _timer = 0;
    };

private:
    static constexpr float SAFETY_LOSE_TIME = 20;
    TimeChecker _safetyLoseTimer{SAFETY_LOSE_TIME};
};
