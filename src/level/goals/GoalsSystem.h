#pragma once
#include <memory>

#include "engine/scene/SceneObject.h"
#include "level/data/format/LevelGoalsData.h"

class GoalsChecker;
class HudController;
class LevelSnapshot;
class Piece;
class PieceLayer;

// The goals of the running level, room by room: counts what they ask for, sends it flying to them, and knows when all
// is done.
class GoalsSystem : public Component {
public:
    GoalsSystem();
    ~GoalsSystem() override;

    void Init(HudController& hudController, LevelGoalsData& levelGoalsData, LevelSnapshot& levelSnapshot);
    void Deinit();
    void Reset();
    void AddToGoalsData(std::vector<LevelGoalsData> rooms);  // those before the last one
    void OnRoomCompleted();
    void ForgetFlights() { _goalAnimationCounter = 0; }  // when the display drops them

    std::vector<GoalDefinition>& CurrentGoals() const;
    LevelGoalsData::EGameMode GetCurrentGameMode() const;
    bool HaveWonCurrentRoom() const;
    bool HaveWon() const;
    bool HaveGoalAnimationsRunning() const { return _goalAnimationCounter > 0; }
    GoalDefinition* GetGoalFromLayer(const PieceLayer& layer) const;  // the first open one that it counts for
    void SetBallsLeftForLock(int balls);                              // in a room whose lock eats them

    void DEBUG_CompleteGoal(GoalDefinition& goal);
    void DEBUG_ForceGameWin();

private:
    bool IsInLastRoom() const;
    bool IsGoalOfLock() const;
    LevelGoalsData& CurrentRoom() const;
    void UpdateAndNotifyGoals(Piece& piece, GoalDefinition& goal);
    void OnPieceToGoalAnimationDone(GoalDefinition& goal);

    std::unique_ptr<GoalsChecker> _goalsChecker;
    HudController* _hudController = nullptr;
    LevelGoalsData* _levelGoals = nullptr;              // of the last room, in the snapshot; none between levels
    mutable std::vector<LevelGoalsData> _earlierRooms;  // filled once a level: goals in flight keep their places
    std::vector<GoalDefinition> _noGoals;
    std::size_t _roomsCompleted = 0;
    int _goalAnimationCounter = 0;
    Link<LevelSnapshot> _levelSnapshot;
};
