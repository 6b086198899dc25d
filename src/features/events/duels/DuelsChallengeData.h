#pragma once
#include <string>

#include "engine/base/Ref.h"

class ChallengeBase;
class DuelsOpponentData;
class Sprite;

// What the one who has the turn is to reach, and how far he is.
class DuelsChallengeData {
public:
    DuelsChallengeData(std::string goalText, Sprite* goalSprite, int goalTotal)
        : _goalText(std::move(goalText)), _goalSprite(goalSprite), _goalTotal(goalTotal) {}
    virtual ~DuelsChallengeData() = default;

    const std::string& GoalText() const { return _goalText; }  // a term that awaits the goal
    Sprite* GoalSprite() const { return _goalSprite; }
    int GoalTotal() const { return _goalTotal; }
    virtual int GetProgress() const { return 0; }

private:
    std::string _goalText;
    Sprite* _goalSprite;
    int _goalTotal;
};

class DuelsPlayerChallengeData : public DuelsChallengeData {
public:
    DuelsPlayerChallengeData(ChallengeBase& challenge, int goalTotal);
    int GetProgress() const override;

private:
    Ref<ChallengeBase> _challengeBase;
};

// He takes some time before he begins, and then comes nearer at an even pace. One who won't make it stops just short.
class DuelsOpponentChallengeData : public DuelsChallengeData {
public:
    DuelsOpponentChallengeData(const DuelsOpponentData& opponent, int turnDuration, std::string goalText,
                               Sprite* goalSprite, int goalTotal)
        : DuelsChallengeData(std::move(goalText), goalSprite, goalTotal),
          _duelsOpponentData(opponent),
          _turnDuration(turnDuration) {}
    int GetProgress() const override;

private:
    const DuelsOpponentData& _duelsOpponentData;
    int _turnDuration;
};
