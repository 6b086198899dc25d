/*
 * Builds the season's track and keeps it up to date while it is open. Init fills the screen,
 * creates the tiers and the bank from the configuration and scrolls to where the player has
 * something to do. Later a purchase or a claimed gift comes in through the public methods and is
 * passed on to the tiers, while giving rewards and closing go out through the actions. Each frame
 * also checks whether the season has ended. The observer at the end plays the scroll animation as
 * a tutorial step.
 */
#include "features/season/screen/SeasonPassScreen.h"

#include "core/services/ServiceLocator.h"
#include "core/time/TimeUtils.h"
#include "economy/rewards/RewardDefinition.h"
#include "economy/rewards/flights/RewardsAnimator.h"
#include "engine/input/Input.h"
#include "engine/streams/Timers.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "features/season/SeasonPassConfigNRewards.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/bar/SeasonPassBar.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "presentation/tweens/MBTweenAnimation.h"
#include "tutorials/TutorialSystem.h"
#include "ui/main_screen/events/EventsScreen.h"
#include "ui/parts/ScreenParts.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(SeasonPassScreen);
REGISTER_COMPONENT(SeasonPassScreenScrollObserver);

// Defined here because the header only forward-declares the class behind _rewardGiver, and a
// unique_ptr needs the complete type to delete it.
SeasonPassScreen::SeasonPassScreen() = default;
SeasonPassScreen::~SeasonPassScreen() = default;

// --- building it

void SeasonPassScreen::Init(SeasonPassSystem& system, const BuildingSettings* buildingSettings, Actions actions) {
    const GameData& gameData = ServiceLocator::GetService<GameSettings>()->GameData();
    _seasonPassSystem = &system;
    _data = &system.Data();
    _actions = std::move(actions);
    // Read once: a bank that is unlocked while the screen is open doesn't show until the next
    // Init.
    _allRewardsUnlocked = system.IsBankUnlocked();
    _rewardGiver = std::make_unique<RewardGiverWithBlackCurtain>(*_rewardsAnimator, *_blackCurtain);

    for (const Link<Label>& title : _titleText) title->SetText(system.Config().EventName());
    _seasonBasicIcon->SetActive(!_allRewardsUnlocked);
    _basicBankImage->Owner().SetActive(false);
    if (_allRewardsUnlocked) ShowBankState();
    InitButtons();
    ShowTimeLeft();
    // The callback captures this, which is why OnDestroy ends the subscription.
    _updateTimerDisposable = Timers::Every(1, [this] { ShowTimeLeft(); });
    for (const auto& bar : {_seasonPassBar, _seasonPassBarPremium}) bar->Init(_actions.infoAction);
    ShowTrack(_data->PremiumBought());
    CreateTiers({.data = *_data,
                 .settings = buildingSettings,
                 .iconRewards = gameData.IconRewardsData(),
                 .iconChests = gameData.IconChestsData(),
                 .rewardsCount = system.Config().GetRewardsAmount(),
                 .bankUnlocked = _allRewardsUnlocked,
                 .giveRewardsAction = [this](int level, bool free,
                                             Callback given) { GiveRewards(level, free, std::move(given)); },
                 .scrollUpAfterRewardClaimedAction = [this](int level) { OnRewardClaimed(level); }});
}

void SeasonPassScreen::InitButtons() {
    _buyPremiumButton->Init(_actions.buyPassAction);
    _infoButton->Init(_actions.infoAction);
    // The close action is handed over as the callback of closing and isn't called by the button
    // itself.
    _closeButton->Init([this] { UiSystem::CloseScreen<SeasonPassScreen>(_actions.closeAction); });
}

// Each new one stands above those before it.
void SeasonPassScreen::CreateTiers(const SeasonPassTrack& track) {
    const SeasonPassConfigNRewards& config = _seasonPassSystem->Config();
    const auto giftsOf = [&](int tier, bool free) {
        return SeasonPassTier::Gifts{SeasonPassConfigNRewards::GetRewardDefs(config.GetMilestoneRewards(tier, free)),
                                     config.GetChestType(tier, free)};
    };
    int focus = -1;
    for (int i = 0; i < track.rewardsCount; ++i) {
        auto& tier = Instantiate(*_tierTemplate, _tierParent.Get());
        tier.Owner().SetName(fmt::format("SeasonPassTier_{}", i));
        tier.Owner().SetAsFirstSibling();
        const bool canTake = tier.Init(track, giftsOf(i, true), giftsOf(i, false), i);
        // Keeps the lowest tier with something to take. If tiers 3 and 5 both have a gift, the
        // focus stays on 3.
        if (canTake && focus < 0) focus = i;
        _tiers.push_back(tier);
    }
    _bank = Instantiate(*_bankTemplate, _tierParent.Get());
    _bank->Owner().SetAsFirstSibling();
    _bank->Init(*_data, _allRewardsUnlocked, _seasonPassSystem->Settings());
    // With nothing to take, the view goes to the tier count reached. On a finished track of 30
    // tiers that is 30, which CenterOnTier clamps to the last index, 29.
    CenterNextFrame(focus < 0 ? _data->RewardsMilestoneCount() : focus);
}

void SeasonPassScreen::ShowTrack(bool isPremium) {
    _buyPremiumButton->Owner().SetActive(!isPremium);
    _premiumTitleBar->SetActive(isPremium);
    _seasonPassBar->Owner().SetActive(!isPremium);
    _seasonPassBarPremium->Owner().SetActive(isPremium);
}

void SeasonPassScreen::ShowBankState() {
    _seasonBasicIcon->SetActive(false);
    _basicBankImage->Owner().SetActive(true);
    // Reads the purchase from the data, so it must be recorded there before
    // OnPurchaseSeasonPassPremium is called, or the basic picture stays.
    _basicBankImage->sprite = _data->PremiumBought() ? _premiumkBank : _basicBank;
}

void SeasonPassScreen::ShowTimeLeft() { _timerText->SetText(TimeUtils::FormatTime(float(_data->GetRemainingTime()))); }

// --- what happens meanwhile

void SeasonPassScreen::OnUpdate() {
    if (Input::WasPointerPressed()) {
        for (const Ref<SeasonPassTier>& tier : _tiers) tier->OnPlayerClick();
        if (_bank) _bank->OnPlayerClick();
    }
    CloseScreenWhenSeasonEnds();
}

void SeasonPassScreen::CloseScreenWhenSeasonEnds() {
    // Without this action the screen doesn't close by itself when the season ends.
    if (!_actions.closeAndExpiredAction || !_data->Expired()) return;
    auto& tutorials = *ServiceLocator::GetService<TutorialSystem>();
    // A running tutorial is cancelled first, as its steps may wait for a screen that is about to
    // go.
    if (auto* lesson = tutorials.ActiveTutorialSequence().Get()) tutorials.CancelSequence(*lesson);
    // The exchange empties the action, so the check above stops later frames from closing again.
    // The callback owns its copy and doesn't capture this, since the screen may be gone when it
    // runs.
    UiSystem::CloseScreen<SeasonPassScreen>([expired = std::exchange(_actions.closeAndExpiredAction, {})] {
        // An events screen beneath is closed too, and the expired action then waits until that is
        // done.
        if (UiSystem::GetStackedUiScreen<EventsScreen>()) return UiSystem::CloseScreen<EventsScreen>(expired);
        expired();
    });
}

void SeasonPassScreen::OnPurchaseSeasonPassPremium() {
    for (const Ref<SeasonPassTier>& tier : _tiers) tier->OnPremiumActivated();
    _bank->OnPremiumActivated(_allRewardsUnlocked);
    ShowTrack(/*isPremium=*/true);
    if (_allRewardsUnlocked) ShowBankState();
}

// --- a gift is taken: the next one is in reach of the finger when it has been shown

void SeasonPassScreen::GiveRewards(int level, bool free, Callback onRewardsGiven) {
    // Input returns only through the callback below, so the owner's action has to call it in every
    // case, even when it gives nothing.
    DisableInput();
    // The screen may be destroyed while rewards are given, hence the Ref. The caller's callback
    // runs either way.
    _actions.giveRewardsAction(level, free, [self = Ref(this), onRewardsGiven = std::move(onRewardsGiven)] {
        if (self) self->EnableInput();
        onRewardsGiven();
    });
}

void SeasonPassScreen::OnRewardGiven(int index, bool free) {
    // Only the first tier matters here, because the tutorial locks scrolling on it. Its free gift
    // unlocks scrolling, which also ends the loop in TutorialScroll, and its premium gift is
    // announced to all tiers.
    if (index != 0) return;
    if (free) return ToggleScrollRect(true);
    for (const Ref<SeasonPassTier>& tier : _tiers) tier->OnPremiumClaimed();
}

void SeasonPassScreen::OnRewardClaimed(int index) {
    const auto release = [this] { ToggleScrollRect(true); };
    // The last tier has no successor to scroll to: with 30 tiers, index 29 releases at once.
    // Otherwise scrolling is released when the next tier has been centred.
    if (index + 1 >= int(_tiers.size())) return release();
    CenterOnTier(index + 1, _scrollUpAfterClaimRewardDuration, Ease::Linear, release);
}

void SeasonPassScreen::AnimateRewards(const std::vector<RewardDefinition>& rewards, Callback animFinished) {
    _rewardGiver->AnimateRewards(rewards, std::move(animFinished));
}

// --- scrolling

void SeasonPassScreen::ToggleScrollRect(bool enabled) { _scrollRect->SetCanScroll(enabled); }

void SeasonPassScreen::CenterOnTier(int index, float seconds, AnimationCurve curve, Callback finished) {
    // Accepts an index beyond either end, but needs at least one tier, since the upper bound would
    // be -1 without any.
    const std::size_t at = std::size_t(std::clamp(index, 0, int(_tiers.size()) - 1));
    _scrollRectEnsure->CenterOnItem(RectTransform::Of(_tiers[at]->Owner()), seconds, std::move(curve), Vec2(0),
                                    std::move(finished));
}

Routine SeasonPassScreen::CenterNextFrame(int index) {
    co_await NextFrame();
    CenterOnTier(index, 0, {});
}

void SeasonPassScreen::PlayTutorialScrollAnimation() {
    // Not awaited: the first tier is prepared for the tutorial without waiting for the scroll to
    // end.
    TutorialScroll();
    _tiers.front()->EnableTutorial();
}

Routine SeasonPassScreen::TutorialScroll() {
    co_await NextFrame();
    // Jumps to the far end without animation, so that the run back passes the whole track.
    CenterOnTier(int(_tiers.size()) - 1, 0, {});
    co_await Seconds(_tutorialScrollAnimationInitialWaitDuration);
    CenterOnTier(1, _tutorialScrollAnimationDuration, _tutorialScrollAnimationCurve);
    // Waits as long as the scroll takes. With the default durations, scrolling is locked about
    // five seconds after the start.
    co_await Seconds(_tutorialScrollAnimationDuration);
    ToggleScrollRect(false);
    // Only the first gift leads on from here, so it stays in reach on a screen that changes its shape.
    while (!_scrollRect->CanScroll()) {
        // Zero seconds makes this a jump, repeated each frame until scrolling is enabled again.
        CenterOnTier(1, 0, {});
        co_await NextFrame();
    }
}

// --- the lesson

void SeasonPassScreenScrollObserver::OnActionStarted() {
    TutorialActionObserver::OnActionStarted();
    // The screen may already be open when the step starts. Waiting for its activation would then
    // miss it, so the subscription is only for the other case.
    if (auto* screen = dynamic_cast<SeasonPassScreen*>(UiSystem::GetTopScreen())) return Scroll(*screen);
    _disposable += UiSystem::WhenActivated<SeasonPassScreen>([this](SeasonPassScreen& screen) { Scroll(screen); });
}

void SeasonPassScreenScrollObserver::Scroll(SeasonPassScreen& screen) {
    // Drops the wait for activation, so a later one doesn't start the scroll again. It has to come
    // before the timer is added, which is kept in the same place.
    Dispose();
    screen.PlayTutorialScrollAnimation();
    // The delay counts from the start of the scroll and not from its end, so it must be set long
    // enough to cover the animation.
    _disposable += Timers::After(delay, [this] { OnActionCompleted(); });
}
