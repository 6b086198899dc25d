/*
 * Keeps the goals of a level whose rooms are played one after the other, and follows pieces on
 * their flight to a goal. The checker finds a fitting goal, UpdateAndNotifyGoals books it and
 * starts the flight, and the end of the flight lowers the counter, refreshes the display and
 * publishes the collection. A room is won once its amounts are used up and no flight is running.
 * Init has to come before AddToGoalsData, because it clears the earlier rooms.
 */
#include "level/goals/GoalsSystem.h"

#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"
#include "hud/HudController.h"
#include "level/flow/LevelSnapshot.h"
#include "level/goals/GoalsChecker.h"

REGISTER_COMPONENT(GoalsSystem);

GoalsSystem::GoalsSystem() = default;
GoalsSystem::~GoalsSystem() = default;

// --- its life in a level

void GoalsSystem::Init(HudController& hudController, LevelGoalsData& levelGoalsData, LevelSnapshot& levelSnapshot) {
    Deinit();
    _hudController = &hudController;
    _levelGoals = &levelGoalsData;
    _levelSnapshot = levelSnapshot;
    // The list is chosen anew at each call: in the room of a lock the checker gets an empty one,
    // so what happens to pieces doesn't touch the lock's goal.
    _goalsChecker = std::make_unique<GoalsChecker>(
        [this]() -> std::vector<GoalDefinition>& { return IsGoalOfLock() ? _noGoals : CurrentGoals(); },
        [this](Piece& piece, GoalDefinition& goal) { UpdateAndNotifyGoals(piece, goal); });
}

void GoalsSystem::Deinit() {
    _goalsChecker.reset();
    _levelGoals = nullptr;
    _earlierRooms.clear();
    _roomsCompleted = 0;
    _levelSnapshot = nullptr;
    _goalAnimationCounter = 0;
}

void GoalsSystem::Reset() {
    _goalAnimationCounter = 0;
    if (!_levelGoals) return;
    // Just the goals of the current room start over; rooms already completed keep theirs.
    for (GoalDefinition& goal : CurrentGoals()) goal.Reset();
}

void GoalsSystem::AddToGoalsData(std::vector<LevelGoalsData> rooms) {
    _earlierRooms = std::move(rooms);
    _roomsCompleted = 0;
    _goalAnimationCounter = 0;
}

// With two earlier rooms the counter goes 0, 1, 2 and stays there; 2 equals the size, which means
// the last room.
void GoalsSystem::OnRoomCompleted() { _roomsCompleted = std::min(_roomsCompleted + 1, _earlierRooms.size()); }

// --- what is left to do

bool GoalsSystem::IsInLastRoom() const { return _roomsCompleted == _earlierRooms.size(); }
LevelGoalsData& GoalsSystem::CurrentRoom() const {
    return IsInLastRoom() ? *_levelGoals : _earlierRooms[_roomsCompleted];
}

std::vector<GoalDefinition>& GoalsSystem::CurrentGoals() const { return CurrentRoom().Goals(); }
LevelGoalsData::EGameMode GoalsSystem::GetCurrentGameMode() const { return CurrentRoom().GetCurrentGameMode(); }

// A room without goals counts as won, since all_of is true for an empty list; without a level the
// answer is no.
bool GoalsSystem::HaveWonCurrentRoom() const {
    return _levelGoals && !HaveGoalAnimationsRunning() &&
           std::ranges::all_of(CurrentGoals(), [](const GoalDefinition& goal) { return goal.Amount() <= 0; });
}

bool GoalsSystem::HaveWon() const { return IsInLastRoom() && HaveWonCurrentRoom(); }

GoalDefinition* GoalsSystem::GetGoalFromLayer(const PieceLayer& layer) const {
    return _goalsChecker ? _goalsChecker->GetGoalFromLayer(layer) : nullptr;
}

// --- a piece counts, and flies to its goal

void GoalsSystem::UpdateAndNotifyGoals(Piece& piece, GoalDefinition& goal) {
    // GoalCollected stands first so that it runs in every room; the snapshot is told in the last
    // one alone.
    if (goal.GoalCollected() && IsInLastRoom()) _levelSnapshot->GoalCompleted();
    // Raised before the flight starts, so that a flight which ends at once finds itself counted.
    ++_goalAnimationCounter;
    const auto onDone = [this](GoalDefinition& arrived) { OnPieceToGoalAnimationDone(arrived); };
    if (goal.GoalType() == GoalType::Reach)
        _hudController->MoveToGoal(piece, goal, onDone);
    else
        _hudController->CreateUiPieceAndMoveToGoal(piece, goal, onDone);
}

void GoalsSystem::OnPieceToGoalAnimationDone(GoalDefinition& goal) {
    // Lowered before the message goes out, so that a listener who asks whether the room is won no
    // longer finds this flight.
    --_goalAnimationCounter;
    _hudController->UpdateGoal(goal, true);
    Broker::Publish(GlobalGameMessages::GameplayMessages::GoalCollectedMessage{&goal, goal.ToString()});
}

// --- a lock that eats balls has the goal of its room to itself

bool GoalsSystem::IsGoalOfLock() const { return !IsInLastRoom() && CurrentRoom().IsSingleMergeGoal(); }

void GoalsSystem::SetBallsLeftForLock(int balls) {
    if (!IsGoalOfLock() || CurrentGoals().front().Amount() == balls) return;
    GoalDefinition& goal = CurrentGoals().front();
    goal.SetAmount(balls);
    _hudController->UpdateGoal(goal, true);
}

// --- for testers

void GoalsSystem::DEBUG_CompleteGoal(GoalDefinition& goal) {
    if (!DEBUG_BUILD) return;
    goal.ForceCompleteGoal();
    _hudController->UpdateGoal(goal, true);
}

void GoalsSystem::DEBUG_ForceGameWin() {
    if (!DEBUG_BUILD || !_levelGoals) return;
    // Flights still under way put off the win until they end.
    for (GoalDefinition& goal : CurrentGoals()) goal.SetAmount(0);
    _hudController->UpdateAllGoals();
}
