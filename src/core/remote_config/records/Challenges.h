#pragma once
#include "core/remote_config/records/Rewards.h"

namespace Tamber::Data::Remote::Config::Model {

// A counted goal: how many of what.
class RCM_ChallengeDef : public IConfigModel {
    COLUMNS((std::string, type, Type), (int, goal, Goal), (std::vector<int>, extraParamInt, ExtraParamInt),
            (std::vector<std::string>, extraParamString, ExtraParamString), (std::string, iconName, IconName),
            (std::string, localizationKey, LocalizationKey))
};

// All goals that testers can start.
class RCM_Challenges : public IConfigModel {
    COLUMNS((std::vector<const RCM_ChallengeDef*>, challenges, Challenges))
};

// One quest, its reward and where it stands in the list.
class RCM_QuestsInfo : public IConfigModel {
    COLUMNS((const RCM_ChallengeDef*, challengeType, ChallengeType), (const RCM_Reward*, reward, Reward),
            (int, showOrder, ShowOrder), (float, notificationThreshold, NotificationThreshold),
            (std::string, iconName, IconName), (std::string, petsIconName, PetsIconName))
};

// What all quests together give.
class RCM_QuestsFinalReward : public IConfigModel {
    COLUMNS((std::vector<const RCM_Reward*>, reward, Reward))
};

// The running set of quests.
class RCM_Quests : public IConfigModel {
    COLUMNS((std::vector<const RCM_QuestsInfo*>, quests, Quests),
            (const RCM_QuestsFinalReward*, finalReward, FinalReward), (int, expiracyTime, ExpiracyTime))
};

// A reminder of the quests' end.
class RCM_QuestsLocalNotifications : public IConfigModel {
    COLUMNS((std::string, type, Type), (int, time, Time))
};

// What a duel pays, more with every turn.
class RCM_DuelsRewards : public IConfigModel {
    COLUMNS((const RCM_Reward*, reward, Reward), (int, rewardIncrease, RewardIncrease))
};

// One duel: its goal, which grows with every turn, and who begins.
class RCM_DuelsEvents : public IConfigModel {
    COLUMNS((const RCM_ChallengeDef*, challengeType, ChallengeType),
            (int, challengeGoalIncrease, ChallengeGoalIncrease), (const RCM_DuelsRewards*, rewardType, RewardType),
            (bool, playerStartTurn, PlayerStartTurn))
};

// The duels in their order, and their times.
class RCM_Duels : public IConfigModel {
    COLUMNS((std::vector<const RCM_DuelsEvents*>, events, Events), (int, turnDuration, TurnDuration),
            (int, bonusTimeDuration, BonusTimeDuration), (int, eventInBetweenTime, EventInBetweenTime))
};

// How well the opponent plays.
class RCM_DuelsDifficulty : public IConfigModel {
    COLUMNS((int, winStreak, WinStreak), (int, winTurnsMin, WinTurnsMin), (int, winTurnsMax, WinTurnsMax),
            (int, responseTimeMin, ResponseTimeMin), (int, responseTimeMax, ResponseTimeMax))
};

// A reminder of a duel.
class RCM_DuelsLocalNotifications : public IConfigModel {
    COLUMNS((std::string, type, Type), (int, time, Time))
};

}  // namespace Tamber::Data::Remote::Config::Model
