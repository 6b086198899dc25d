#include "features/season/quests/QuestsScreen.h"

#include "core/services/ServiceLocator.h"
#include "core/time/TimeUtils.h"
#include "economy/chests/ChestOpenScreen.h"
#include "economy/rewards/IconRewardsData.h"
#include "economy/rewards/RewardPanel.h"
#include "economy/rewards/StringExtensions.h"
#include "economy/rewards/flights/RewardsAnimator.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/input/Input.h"
#include "engine/streams/Timers.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "features/season/quests/QuestsFeature.h"
#include "features/season/quests/QuestsReports.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "presentation/tweens/MBTweenAnimation.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(QuestsScreen);
AWAITS_EVENTS(QuestsScreen, "PlayChestUnlockedSFX");
REGISTER_COMPONENT(QuestsScreenSlot);
AWAITS_EVENTS(QuestsScreenSlot, "PlayQuestCompletedSFX");
REGISTER_COMPONENT(QuestsScreenChest);

namespace {
constexpr AnimatorName COMPLETED = "completed", CLAIMED = "claimed", EXPIRED = "expired";

void FillFromStart(Slider& bar, float share) {
    bar.SetValueSilently(0);
    bar.ShowNow();
    bar.SetValue(share);
}
}  // namespace

// --- one quest

void QuestsScreenSlot::Init(QuestsChallengeWrapper& quest, const IconRewardsData& iconRewardsData,
                            std::function<bool(QuestsChallengeWrapper&)> giveReward,
                            std::function<void()> onCompletePlaySFX) {
    _myQuest = quest;
    _giveReward = std::move(giveReward);
    _onCompletePlaySFX = std::move(onCompletePlaySFX);

    const ChallengeBase& challenge = quest.Challenge();
    _icon->sprite = quest.Icon();
    _icon->SetEnabled(quest.Icon() != nullptr);
    _questLabel->SetText(challenge.GetTranslatedGoalText());
    _progressLabel->SetText(challenge.GetProgressAsString());
    FillFromStart(*_progressBar, challenge.GetProgressionNormalized());
    iconRewardsData.ShowOn(*_rewardIcon, quest.RewardDefinition().Type);
    _rewardLabel->SetText(StringExtensions::GetTextFromReward(quest.RewardDefinition()));
    _claimButton->Init([this] { OnClaim(); });
    if (quest.IsDone()) _animator->SetTrigger(quest.State() == EQuestState::COMPLETED ? COMPLETED : CLAIMED);
}

void QuestsScreenSlot::TakeBackOffer() {
    _animator->ResetTrigger(COMPLETED);  // it may not have been shown yet
    _animator->SetTrigger(EXPIRED);
}

void QuestsScreenSlot::OnClaim() {
    if (_myQuest && _giveReward(*_myQuest)) _animator->SetTrigger(CLAIMED);
}

// --- the chest

void QuestsScreenChest::Init(const IconRewardsData& iconRewardsData, const std::vector<RewardDefinition>& finalReward) {
    for (const RewardDefinition& reward : finalReward) {
        RewardPanel& line = Instantiate(*_chestRewardInfoSlotTemplate, _chestRewardTransform.Get());
        iconRewardsData.ShowOn(line.Icon(), reward.Type);
        line.SetLabel(StringExtensions::GetTextFromReward(reward));
    }
    _myButton->Init([this] { OnClick(); });
}

void QuestsScreenChest::OnClick() {
    if (!_myAnimator->CurrentState().Is("hideContentBalloon")) _myAnimator->SetTrigger("ShowContent");
}

void QuestsScreenChest::Update() {
    if (Input::WasPointerPressed() && _myAnimator->CurrentState().Is("showContentBalloon"))
        _myAnimator->SetTrigger("UserTap");
}

// --- all of them

QuestsScreen::QuestsScreen() = default;
QuestsScreen::~QuestsScreen() = default;

void QuestsScreen::Init(QuestsFeature& feature) {
    _feature = &feature;
    _iconRewardsData = &ServiceLocator::GetService<GameSettings>()->GameData().IconRewardsData();
    _rewardGiver = std::make_unique<RewardGiverWithBlackCurtain>(*_rewardsAnimator, *_blackCurtain);
    _closeButton->Init([this] { OnCloseButtonPressed(); });
    _generalQuestClaimButton->Init([this] { GiveFinalReward(); });

    std::vector<Ref<QuestsChallengeWrapper>> quests;
    for (QuestsChallengeWrapper* quest : feature.GetQuestsOrdered()) quests.emplace_back(quest);
    const int done = feature.DoneCount(), total = int(quests.size());
    FillFromStart(*_generalQuestProgressBar, total > 0 ? float(done) / float(total) : 0);
    _generalQuestProgressBarLabel->SetText(fmt::format("{}/{}", done, total));
    if (!feature.Data().ClaimedFinalReward()) _chest->Init(*_iconRewardsData, feature.GetFinalReward());
    ShowState();
    ShowQuests(std::move(quests));
}

// One after the other.
Routine QuestsScreen::ShowQuests(std::vector<Ref<QuestsChallengeWrapper>> quests) {
    constexpr double kBetween = 0.07;
    for (const Ref<QuestsChallengeWrapper>& quest : quests) {
        if (!quest) co_return;
        auto& slot = Instantiate(*_slotTemplate, _slotParent.Get());
        slot.Init(
            *quest, *_iconRewardsData, [this](QuestsChallengeWrapper& claimed) { return GiveReward(claimed); },
            [this] { PlayQuestCompletedSFX(); });
        if (_feature->IsMissed()) slot.TakeBackOffer();
        co_await Seconds(kBetween);
    }
}

void QuestsScreen::ShowState() {
    QuestsData& data = _feature->Data();
    _updateTimerDisposable.End();
    _chestUnlocked = false;
    if (_feature->IsMissed()) {
        if (!data.ExpiredEventSent()) _feature->Tracking().TrackBonusRewardMissed();
        data.OnExpiredEventSent();
        for (auto* slot : _slotParent->GetComponentsWithin<QuestsScreenSlot>()) slot->TakeBackOffer();
        return _animator->SetTrigger(EXPIRED);
    }
    if (data.ClaimedFinalReward()) return _animator->SetTrigger(CLAIMED);
    UpdateTimer();
    _updateTimerDisposable = Timers::Every(1, [this] { UpdateTimer(); });
    _chestUnlocked = _feature->AreAllDone();
    if (_chestUnlocked) _animator->SetTrigger(COMPLETED);
}

// Their time may end before the player's eyes.
void QuestsScreen::UpdateTimer() {
    if (_feature->IsMissed()) return ShowState();
    _timerText->SetText(TimeUtils::FormatTime(float(_feature->Data().GetRemainingTime())));
}

bool QuestsScreen::GiveReward(QuestsChallengeWrapper& quest) {
    if (!_feature->ClaimQuest(quest)) return false;
    _rewardGiver->AnimateRewards({quest.RewardDefinition()}, {});
    return true;
}

void QuestsScreen::GiveFinalReward() {
    if (!_feature->AddFinalChestRewards()) return;
    constexpr float kOpaque = 1;
    ChestUtils::OpenChest(
        ChestType::Premium, _feature->GetFinalReward(),
        [self = Ref(*this)] {
            if (self) self->ShowState();
        },
        {}, kOpaque);
}

void QuestsScreen::OnCloseButtonPressed() {
    _updateTimerDisposable.End();
    UiSystem::CloseScreen<QuestsScreen>();
}

// --- what its animations say

void QuestsScreen::PlayQuestCompletedSFX() {
    if (!_chestUnlocked && !std::exchange(_questCompletedSFXPlayed, true)) SoundsSystem::Play(SoundIds::StarHub(1));
}
void QuestsScreen::PlayChestUnlockedSFX() { SoundsSystem::Play(SoundIds::StarHub(3)); }
