#pragma once
#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"
#include "features/season/quests/QuestsChallengeWrapper.h"
#include "game/features/Feature.h"

class ChallengesSystem;
class MainScreenCommandQueue;
class QuestsLocalNotificationContoller;
class QuestsMainScreenCommand;
class QuestsTooltipsData;
class QuestsUiController;
class RemoteSettingsSystem;
class RewardsSystem;
namespace Tamber::Data::Remote::Config::Model {
class RCM_Quests;
}

// Goals for some days, each with a reward of its own, and a chest for whoever reaches them all in time. The set stays
// what it was on its first day; what the quests pay and how they look follows the configuration.
class QuestsFeature : public Feature {
public:
    using Quests = std::vector<std::unique_ptr<QuestsChallengeWrapper>>;

    QuestsFeature();
    ~QuestsFeature() override;

    void Enable() override;
    void Disable() override;
    void Update() override;
    std::shared_ptr<JsonComposedPersistentData> CreateData() const override { return std::make_shared<QuestsData>(); }
    std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug() override;

    QuestsData& Data() const { return *PersistentDataHandler()->GetData<QuestsData>(); }
    const Quests& CurrentQuests() const { return _currentQuests; }
    std::vector<QuestsChallengeWrapper*> GetQuestsOrdered() const;  // as they are listed
    int DoneCount() const;
    bool IsMissed() const { return Data().Expired() && !Data().ClaimedFinalReward(); }  // nothing is paid any more
    bool AreAllDone() const { return !_currentQuests.empty() && DoneCount() == int(_currentQuests.size()); }

    // --- near the goal
    void NotifyChallengeProgression(ChallengeBase& challenge);
    ChallengeBase* ChallengeAboutToComplete() const { return _challengeAboutToComplete.Get(); }  // none: it was told
    void OnTooltipShown() { _challengeAboutToComplete = nullptr; }

    // --- rewards, each of them once and in time; false when there is none to pay
    bool ClaimQuest(QuestsChallengeWrapper& quest);
    bool AddFinalChestRewards();
    const std::vector<RewardDefinition>& GetFinalReward() const { return _finalRewards; }
    const QuestsTracking& Tracking() const { return *_tracking; }

    // --- for testers; quests by their place in the list
    void DEBUG_CompleteQuest(int place);
    void DEBUG_AdvanceInQuest(int place, int amount);
    void DEBUG_CompleteAllQuests();
    void DEBUG_CreateNotificationForOneDay() const;
    void DEBUG_CreateNotificationForThreeDay() const;

    FIELDS_OF(Feature, _remoteSettingsSystem, _challengesSystem, _rewardsSystem, _eventsTemplate, _tooltipData,
              _mainScreenCommandQueue)

private:
    void StartQuests();
    void RestoreQuests();
    void AddWrapper(ChallengeBase& challenge, const QuestsChallengeWrapper::RCM_QuestsInfo& info, QuestData& data);
    QuestsChallengeWrapper* InProgressAt(int place) const;

    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<ChallengesSystem> _challengesSystem;
    Link<RewardsSystem> _rewardsSystem;
    AssetReference<Template> _eventsTemplate;
    Link<QuestsTooltipsData> _tooltipData;
    Link<MainScreenCommandQueue> _mainScreenCommandQueue;

    const Tamber::Data::Remote::Config::Model::RCM_Quests* _settings = nullptr;
    std::unique_ptr<QuestsTracking> _tracking;
    Quests _currentQuests;
    std::vector<RewardDefinition> _finalRewards;
    std::unique_ptr<QuestsUiController> _uiController;
    std::unique_ptr<QuestsLocalNotificationContoller> _questsLocalNotificationContoller;
    std::shared_ptr<QuestsMainScreenCommand> _mainCommand;
    Ref<ChallengeBase> _challengeAboutToComplete;
};
