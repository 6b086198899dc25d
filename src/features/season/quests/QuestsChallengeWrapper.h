#pragma once
#include "economy/rewards/RewardDefinition.h"
#include "engine/assets/LoadHandle.h"
#include "features/season/challenges/ChallengeBase.h"
#include "features/season/quests/QuestsData.h"

class QuestsTracking;
class Sprite;
namespace Tamber::Data::Remote::Config::Model {
class RCM_QuestsInfo;
}

// In the order in which quests are listed.
enum class EQuestState { COMPLETED = 0, IN_PROGRESS = 1, CLAIMED = 2 };
ENUM_NAMES(EQuestState, COMPLETED, IN_PROGRESS, CLAIMED)

// A quest of the running set: its challenge, what it pays, and whether that was claimed.
class QuestsChallengeWrapper : public Object {
public:
    using RCM_QuestsInfo = Tamber::Data::Remote::Config::Model::RCM_QuestsInfo;
    using ProgressAction = std::function<void(ChallengeBase& challenge)>;

    // The action hears of each step near the goal.
    QuestsChallengeWrapper(ChallengeBase& challenge, const RCM_QuestsInfo& info, const std::string& iconName,
                           QuestData& data, ProgressAction onProgress, const QuestsTracking& questsTracking);
    ~QuestsChallengeWrapper() override { DeInit(); }

    ChallengeBase& Challenge() const { return *_challenge; }
    const ::RewardDefinition& RewardDefinition() const { return _rewardDefinition; }
    EQuestState State() const { return _state; }
    bool IsDone() const { return _state != EQuestState::IN_PROGRESS; }
    int ShowOrder() const { return _showOrder; }
    Sprite* Icon() const { return _handle.Result(); }  // none until it is loaded

    bool OnClaim();  // whether its reward is to be paid: once, and only when it is completed
    void DeInit();

private:
    void OnCompletion();
    void OnProgress() const;

    Ref<ChallengeBase> _challenge;
    ::RewardDefinition _rewardDefinition;
    EQuestState _state = EQuestState::IN_PROGRESS;
    int _showOrder;
    Ref<QuestData> _data;
    ProgressAction _onProgress;
    float _notificationThreshold;
    LoadHandle<Sprite> _handle;
    const QuestsTracking& _questsTracking;
};
