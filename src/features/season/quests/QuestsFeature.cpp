#include "features/season/quests/QuestsFeature.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Challenges.h"
#include "core/services/ServiceLocator.h"
#include "economy/rewards/RewardsSystem.h"
#include "features/season/challenges/ChallengesSystem.h"
#include "features/season/quests/QuestsButtons.h"
#include "features/season/quests/QuestsDebug.h"
#include "features/season/quests/QuestsReports.h"
#include "features/season/quests/QuestsUiController.h"
#include "game/features/FeaturesSystem.h"
#include "game/player/PlayerDataSystem.h"

REGISTER_ASSET(QuestsFeature);

using Tamber::Data::Remote::Config::Model::RCM_Quests;
using Tamber::Data::Remote::Config::Model::RCM_QuestsInfo;

namespace {
constexpr TransactionInfo kFromQuests{.location = TransactionLocation::Quests,
                                      .placement = Tracking::TransactionPlacement::quests,
                                      .subPlacement = Tracking::TransactionSubPlacement::from_events};
}

QuestsFeature::QuestsFeature() = default;
QuestsFeature::~QuestsFeature() = default;

std::unique_ptr<DebugPanels::FeatureDebug> QuestsFeature::CreateDebug() {
    return std::make_unique<DebugPanels::QuestsDebug>(*this);
}

// --- on and off

void QuestsFeature::Enable() {
    _settings = _remoteSettingsSystem->GetConfigModel<RCM_Quests>();
    const auto isWhole = [](const RCM_QuestsInfo* info) { return info->ChallengeType() && info->Reward(); };
    if (!_settings || !_settings->FinalReward() || !std::ranges::all_of(_settings->Quests(), isWhole))
        throw std::runtime_error("the quests aren't configured");
    _tracking = std::make_unique<QuestsTracking>();
    _finalRewards = RewardDefinition::CreateRewards(_settings->FinalReward()->Reward());
    _currentQuests.clear();
    RestoreQuests();
    if (_currentQuests.empty()) {  // a new player's, or their challenges are lost
        Data().Reset();
        StartQuests();
    }
    Update();

    _uiController = std::make_unique<QuestsUiController>(*this, *_eventsTemplate.Load(), *_tooltipData);
    _questsLocalNotificationContoller =
        std::make_unique<QuestsLocalNotificationContoller>(*this, *_remoteSettingsSystem);
    _mainCommand = std::make_shared<QuestsMainScreenCommand>(*_uiController);
    _mainScreenCommandQueue->AddCommand(_mainCommand);
    _available.Set(true);
}

void QuestsFeature::Disable() {
    _available.Set(false);
    _mainScreenCommandQueue->RemoveCommand(*_mainCommand);
    _mainCommand.reset();
    _uiController.reset();
    _questsLocalNotificationContoller.reset();
    _currentQuests.clear();
}

void QuestsFeature::StartQuests() {
    Data().OnQuestsStart(_settings->ExpiracyTime());
    for (const RCM_QuestsInfo* info : _settings->Quests())
        if (ChallengeBase* challenge = _challengesSystem->CreateChallenge(*info->ChallengeType()))
            AddWrapper(*challenge, *info, Data().AddQuest(challenge->ChallengeID(), info->Id()));
}

// A clock that was ahead when they began would let them last for ever.
void QuestsFeature::Update() { Data().KeepWithin(_settings->ExpiracyTime()); }

// Those that the configuration or the challenges have lost stay in the record. Its number may be another's by now.
void QuestsFeature::RestoreQuests() {
    for (const auto& quest : Data().Quests()) {
        ChallengeBase* challenge = _challengesSystem->GetChallengeByID(quest->ChallengeID());
        const auto info = std::ranges::find(_settings->Quests(), quest->QuestID(), &RCM_QuestsInfo::Id);
        if (challenge && info != _settings->Quests().end() &&
            challenge->Data().Type() == (*info)->ChallengeType()->Type())
            AddWrapper(*challenge, **info, *quest);
    }
}

void QuestsFeature::AddWrapper(ChallengeBase& challenge, const RCM_QuestsInfo& info, QuestData& data) {
    challenge.SetIsOver([this] { return IsMissed(); });
    const bool hasPets = ServiceLocator::GetService<FeaturesSystem>()->IsFeatureConfigToBeEnabled("PetsFeature");
    _currentQuests.push_back(std::make_unique<QuestsChallengeWrapper>(
        challenge, info, hasPets ? info.PetsIconName() : info.IconName(), data,
        [this](ChallengeBase& advanced) { NotifyChallengeProgression(advanced); }, *_tracking));
}

// --- the set

std::vector<QuestsChallengeWrapper*> QuestsFeature::GetQuestsOrdered() const {
    const auto place = [](const QuestsChallengeWrapper* quest) {
        return std::pair(quest->State(), quest->ShowOrder());
    };
    std::vector<QuestsChallengeWrapper*> ordered;
    for (const auto& quest : _currentQuests)
        ordered.insert(std::ranges::upper_bound(ordered, place(quest.get()), {}, place), quest.get());
    return ordered;
}

int QuestsFeature::DoneCount() const {
    return int(std::ranges::count_if(_currentQuests, [](const auto& quest) { return quest->IsDone(); }));
}

void QuestsFeature::NotifyChallengeProgression(ChallengeBase& challenge) {
    _challengeAboutToComplete = challenge;
    _mainCommand->NotifyQuestProgression(challenge.ChallengeID());
    if (challenge.IsChallengeComplete()) _tracking->TrackQuestCompleted(challenge.Data().Type());
}

// --- rewards

bool QuestsFeature::ClaimQuest(QuestsChallengeWrapper& quest) {
    if (IsMissed() || !quest.OnClaim()) return false;
    _rewardsSystem->AddReward(quest.RewardDefinition(), kFromQuests);
    return true;
}

bool QuestsFeature::AddFinalChestRewards() {
    if (IsMissed() || Data().ClaimedFinalReward() || !AreAllDone()) return false;
    Data().OnFinalRewardClaimed();
    _rewardsSystem->AddRewards(_finalRewards, kFromQuests);
    _tracking->TrackBonusRewardClaimed();
    return true;
}

// --- for testers

QuestsChallengeWrapper* QuestsFeature::InProgressAt(int place) const {
    const auto quests = GetQuestsOrdered();
    if (place < 0 || place >= int(quests.size()) || quests[std::size_t(place)]->IsDone()) return nullptr;
    return quests[std::size_t(place)];
}

void QuestsFeature::DEBUG_CompleteQuest(int place) {
    if (const auto* quest = InProgressAt(place)) quest->Challenge().ForceComplete();
}

void QuestsFeature::DEBUG_AdvanceInQuest(int place, int amount) {
    const auto* quest = InProgressAt(place);
    if (quest && amount > 0) quest->Challenge().DEBUG_Progress(amount);
}

void QuestsFeature::DEBUG_CompleteAllQuests() {
    for (const auto& quest : _currentQuests) quest->Challenge().ForceComplete();
}

void QuestsFeature::DEBUG_CreateNotificationForOneDay() const {
    if (_questsLocalNotificationContoller) _questsLocalNotificationContoller->CreateOneDayNotification();
}
void QuestsFeature::DEBUG_CreateNotificationForThreeDay() const {
    if (_questsLocalNotificationContoller) _questsLocalNotificationContoller->CreateThreeDayNotification();
}
