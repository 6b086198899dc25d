#include "ui/main_screen/MainScreen.h"

#include "core/services/ServiceLocator.h"
#include "economy/currencies/panels/CoinsPanel.h"
#include "economy/currencies/panels/LivesPanel.h"
#include "economy/rewards/flights/RewardsAnimator.h"
#include "economy/shop/purchases/PurchaseSystem.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/animation/tweens/TweenAnimation.h"
#include "engine/ui/RectTransform.h"
#include "features/season/bar/SeasonPassBar.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "presentation/audio/HapticManager.h"
#include "presentation/audio/SoundsSystem.h"
#include "presentation/tweens/MBTweenAnimation.h"
#include "services/ads/AdsSystem.h"
#include "services/ads/NoAdsScreen.h"
#include "tutorials/TutorialSystem.h"
#include "ui/main_screen/IdleMainScreenCommandQueue.h"
#include "ui/main_screen/events/EventsScreen.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(MainScreen);

using PlayStates = PlayPanel::PlayStates;

// --- its life

void MainScreen::Init(Callback playButtonCallback, Callback settingsButtonCallback) {
    Deinit();
    _isInitialised = true;
    _playAction = std::move(playButtonCallback);
    _settingsAction = std::move(settingsButtonCallback);
    _playPanel->Init([this] { OnPlayButton(); }, [this] { OnShopButton(); }, [this] { OnEventsButton(); });
    _settingsButton->Init([this] {
        if (_settingsAction) _settingsAction();
    });
    _playPanel->SetState(PlayStates::CityMap);
    _disposable += ServiceLocator::GetService<Purchases::PurchaseSystem>()->InAppPurchaseInProcess().Subscribe(
        [this](const auto& product) { SetPurchaseInProcess(product != nullptr); });
    _disposable += UiSystem::OnScreenActivated().Subscribe([this](UiScreen* screen) { OnScreenActivated(*screen); });

    _idleCommandsQueue->SetMainScreen(*this);
    _commandsQueue->SetMainScreen(*this);
    _playPanel->SetMainScreen(*this);
}

void MainScreen::Deinit() {
    if (!std::exchange(_isInitialised, false)) return;
    _idleCommandsQueue->UnsetMainScreen();
    _commandsQueue->UnsetMainScreen();
    _disposable.Clear();
    Routines::StopAll(*this);
    if (_settingsButton) _settingsButton->Deinit();
    if (!_playPanel) return;
    _playPanel->UnsetMainScreen();
    _playPanel->Deinit();
}

// --- where the player goes

bool MainScreen::IsUncovered() const {
    return std::ranges::all_of(UiSystem::Instance()->Stack(), [](const auto& entry) {
        const UiScreen* screen = entry->uiScreen.Get();
        if (const auto* shop = dynamic_cast<const ShopScreen*>(screen)) return !shop->IsTill();
        return dynamic_cast<const MainScreen*>(screen) || dynamic_cast<const EventsScreen*>(screen);
    });
}

void MainScreen::OnScreenActivated(UiScreen& screen) {
    if (!IsUncovered()) return;
    if (dynamic_cast<ShopScreen*>(&screen))
        GoTo(PlayStates::Shop);
    else if (dynamic_cast<EventsScreen*>(&screen))
        GoTo(PlayStates::Events);
    else if (dynamic_cast<MainScreen*>(&screen))
        GoTo(PlayStates::CityMap);
}

// The shop has counters of its own, and the city gets its own back.
void MainScreen::GoTo(PlayStates place) {
    const bool comesBack = place == PlayStates::CityMap && _playPanel->PlayState().Get() != place;
    if (place != PlayStates::CityMap)
        HideTopPanel();
    else
        _topPanelHidden = false;
    if (comesBack) showHideAll->PlayBackward();
    _playPanel->SetState(place);
}

void MainScreen::SetPurchaseInProcess(bool isInProcess) {
    _playPanel->InteractableButtons(!isInProcess);
    if (!isInProcess) _playPanel->SetState(_playPanel->PlayState().Get());
}

// Away from the city it leads back there.
void MainScreen::OnPlayButton() {
    if (_playPanel->PlayState().Get() != PlayStates::CityMap) {
        UiSystem::CloseScreen<ShopScreen>();
        UiSystem::CloseScreen<EventsScreen>();
        return GoTo(PlayStates::CityMap);
    }
    SoundsSystem::Play("button_next_level");
    ServiceLocator::GetService<HapticManager>()->ApplyHaptic(HapticManager::HapticDuration::PlayButton);
    if (_playAction) _playAction();
}

void MainScreen::OnShopButton() {
    OpenShop([] { UiSystem::CloseScreen<EventsScreen>(); });
}

void MainScreen::OnEventsButton() {
    OpenEvents([] { UiSystem::CloseScreen<ShopScreen>(); });
}

void MainScreen::OpenShop(Callback onShown) {
    HideTopPanel();
    ShopScreen::Open({TransactionLocation::Store, Tracking::TransactionPlacement::iap,
                      Tracking::TransactionSubPlacement::shop_from_meta},
                     /*autoClose=*/false, std::move(onShown));
}

void MainScreen::OpenEvents(Callback onShown) {
    HideTopPanel();
    UiSystem::ShowScreen<EventsScreen>([](EventsScreen& screen) { screen.Init({}); }, std::move(onShown));
}

// --- what features add

SceneObject& MainScreen::AddButton(const SceneObject& buttonTemplate, bool isLeft, bool firstSibling,
                                   bool lastSibling) {
    SceneObject& button = Instantiate(buttonTemplate, isLeft ? leftButtonParent.Get() : rigthButtonParent.Get());
    if (firstSibling)
        button.SetAsFirstSibling();
    else if (lastSibling)
        button.SetAsLastSibling();
    return button;
}

namespace {
int Note(std::set<std::string>& keys, bool available, const std::string& key) {
    if (available)
        keys.insert(key);
    else
        keys.erase(key);
    return int(keys.size());
}
}  // namespace

void MainScreen::ShowEventsNotificationBadge(bool available, const std::string& eventsKey) {
    _playPanel->ShowEventsNotificationBadge(Note(_eventBadgeList, available, eventsKey));
}

void MainScreen::ShowShopNotificationBadge(bool available, const std::string& shopKey) {
    _playPanel->ShowShopNotificationBadge(Note(_shopBadgeList, available, shopKey));
}

// --- what is waiting

void MainScreen::ExecuteCommandQueue(float delay) {
    _commandsQueue->ExecuteAfter(delay, [this] {
        _idleCommandsQueue->MainCommandQueueFinishes();
        _playPanel->ExecuteCommandQueue();
    });
}

bool MainScreen::IsFreeFor(const MainScreenCommandQueue& queue) const {
    if (UiSystem::GetTopScreen() != this || !UiSystem::Instance()->IsAtRest()) return false;
    if (UiSystem::Instance()->TouchBlocker()->IsActive()) return false;  // something is on its way to the player
    if (ServiceLocator::GetService<Corvex::AdsSystem>()->AdsShown().Get()) return false;
    if (ServiceLocator::GetService<TutorialSystem>()->ActiveTutorialSequence().Get()) return false;
    const bool isIdleTaken = &queue != _idleCommandsQueue.Get() && _idleCommandsQueue->IsExecuting();
    const bool isMainTaken = &queue != _commandsQueue.Get() && _commandsQueue->IsRunning();
    return !isIdleTaken && !isMainTaken;
}

bool MainScreen::IsPlayerFree() const { return IsFreeFor(*_commandsQueue) && !_commandsQueue->IsExecuting(); }

// --- its panels

void MainScreen::HideAllButtons() {
    _topPanelHidden = true;
    showHideAll->PlayForward();
    DisableInput();
}

void MainScreen::ShowAllButtons() {
    _topPanelHidden = false;
    ShowPlusButton(true);
    _livesPanel->Owner().SetActive(true);
    _settingsButton->Owner().SetActive(true);
    showHideAll->PlayBackward();
    EnableInput();
}

void MainScreen::RestorePanels() {
    _topPanelHidden = false;
    PlayPlayButtonAnimation(true);
    showHideAll->PlayBackward();
    noAdsTooltip->TryShowTooltip();
    _livesPanel->Owner().SetActive(true);
    _settingsButton->Owner().SetActive(true);
}

void MainScreen::HideTopPanel() {
    if (std::exchange(_topPanelHidden, true)) return;
    topBarAnimation->Complete();
    noAdsAnimation->Complete();
    _seasonPassAnimation->Complete();
}

void MainScreen::ShowOnlyCoins(bool showPlusButton) {
    showHideAll->PlayForward();
    _livesPanel->Owner().SetActive(false);
    ShowTopBar(true, showPlusButton);
    _settingsButton->Owner().SetActive(false);
    _onShowOnlyCoins.Emit();
}

void MainScreen::ShowTopBar(bool active, bool showPlusButton) {
    if (active)
        topBarAnimation->Rewind();
    else
        topBarAnimation->Restart();
    _settingsButton->Owner().SetActive(showPlusButton);
    ShowPlusButton(showPlusButton);
}

void MainScreen::ShowPlusButton(bool show) { _coinsPanel->ShowPlusButton(show); }

void MainScreen::ShowBgAndTopBar(bool show, bool showTopBar, bool showPlusButton) {
    if (!showTopBar) return;
    ShowFade(show);
    ShowTopBar(show, showPlusButton);
}

void MainScreen::PlayPlayButtonAnimation(bool active) { _playPanel->PlayButtonAnimation(active); }

// --- the season's bar

void MainScreen::RewindTopPanel() { _seasonPassAnimation->Rewind(); }
void MainScreen::RestartTopPanel() {
    RewindTopPanel();
    _seasonPassAnimation->Restart();
}
void MainScreen::ForwardTopPanel() { _seasonPassAnimation->PlayForward(); }
void MainScreen::ShowTopPanel() { _seasonPassAnimation->PlayBackward(); }

void MainScreen::CheckEarnedStars(GameScoreSystem& gameScoreSystem, Callback finishAnimationCallback) {
    _seasonPassBar->CheckEarnedStars(gameScoreSystem, std::move(finishAnimationCallback));
}
void MainScreen::UpdateProgressBar() { _seasonPassBar->UpdateProgressBar(); }
void MainScreen::UpdateSeassonPassBarStats(bool barCompleted) { _seasonPassBar->UpdateStats(barCompleted); }

// --- coins and rewards

void MainScreen::SpawnCoins(int amount, const Vec2& coinIconPosition, Callback callback) {
    _coinsPanel->SpawnEarnedCoins(amount, coinIconPosition, std::move(callback));
}

void MainScreen::ShowFade(bool fadeIn) {
    if (std::exchange(_fadeState, fadeIn) == fadeIn) return;
    if (fadeIn)
        _blackCurtain->SetEndState(0);
    else
        _blackCurtain->SetBeginState(0);
}

void MainScreen::AnimateRewards(const std::vector<RewardDefinition>& rewards, Callback onFinished) {
    AnimateRewardsNextFrame(rewards, std::move(onFinished));
}

// The counters that they fly to come into sight first, and leave again if they were hidden.
Routine MainScreen::AnimateRewardsNextFrame(std::vector<RewardDefinition> rewards, Callback onFinished) {
    const bool fliesToCounters = std::ranges::any_of(rewards, [](const RewardDefinition& reward) {
        return reward.Type == ERewardType::Coins || reward.Type == ERewardType::InfiniteLives;
    });
    const bool wasBarShown = topBarAnimation->IsAtStart();
    if (fliesToCounters) {
        ShowFade(true);
        ShowTopBar(true, false);
    }
    co_await NextFrame();
    _rewardsAnimator->AnimateItems(rewards, [=, self = Ref(this)] {
        if (self && fliesToCounters) {
            self->ShowFade(false);
            self->ShowTopBar(wasBarShown, true);
        }
        if (onFinished) onFinished();
    });
}
