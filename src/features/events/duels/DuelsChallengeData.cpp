#include "features/events/duels/DuelsChallengeData.h"

#include "features/events/duels/DuelsData.h"
#include "features/season/challenges/ChallengeBase.h"

DuelsPlayerChallengeData::DuelsPlayerChallengeData(ChallengeBase& challenge, int goalTotal)
    : DuelsChallengeData(challenge.GetGoalText(), challenge.GetGoalSprite(), goalTotal), _challengeBase(challenge) {}

int DuelsPlayerChallengeData::GetProgress() const {
    return _challengeBase && _challengeBase->IsKept() ? _challengeBase->Data().Progress() : 0;
}

int DuelsOpponentChallengeData::GetProgress() const {
    const auto reached = [this](int remaining, int duration) {
        return duration > 0 ? int((1 - float(remaining) / float(duration)) * float(GoalTotal())) : GoalTotal();
    };
    const int answerTime = _duelsOpponentData.OpponentTurnResponseTime();
    const int untilAnswer = _duelsOpponentData.GetOpponentTurnResponseRemainingTime();
    if (answerTime - untilAnswer < DuelsOpponentData::kHalfHour) return 0;
    if (_duelsOpponentData.CanWonTurn()) return std::min(reached(untilAnswer, answerTime), GoalTotal());
    const int untilEnd = _duelsOpponentData.GetTurnRemainingTime();
    return std::clamp(reached(untilEnd, _turnDuration), 0, std::max(GoalTotal() - 1, 0));
}
