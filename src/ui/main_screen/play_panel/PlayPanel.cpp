#include "ui/main_screen/play_panel/PlayPanel.h"

#include "core/services/ServiceLocator.h"
#include "engine/animation/Animator.h"
#include "engine/animation/tweens/TweenAnimation.h"
#include "engine/ui/graphics/Label.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "ui/SettingsData.h"
#include "ui/main_screen/MainScreenCommandQueue.h"
#include "ui/main_screen/play_panel/LevelLabel.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(PlayPanel);

namespace {
constexpr AnimatorName kActive = "Active", kShow = "show", kHide = "hide";

void ShowBadge(SceneObject& badge, Label& label, int number) {
    badge.SetActive(number > 0);
    label.SetText(fmt::to_string(number));
}
}  // namespace

void PlayPanel::Init(Callback playButtonCallback, Callback shopButtonCallback, Callback eventsButtonCallback) {
    _playerData = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
    _playButton->Init(std::move(playButtonCallback));
    _shopButton->Init(std::move(shopButtonCallback));
    _eventsButton->Init(std::move(eventsButtonCallback));
    _levelLabel->Init();
}

void PlayPanel::Deinit() {
    for (const auto* button : {&_playButton, &_shopButton, &_eventsButton})
        if (*button) (*button)->Deinit();
    _levelLabel->Deinit();
}

// --- where the player is

void PlayPanel::SetState(PlayStates playState) {
    _eventsButton->SetInteractable(playState != PlayStates::Events);
    _shopButton->SetInteractable(playState != PlayStates::Shop);
    if (playState == PlayStates::CityMap) _playButton->SetInteractable(true);
    _shopButtonAnimator->SetFlag(kActive, playState == PlayStates::Shop);
    _playButtonAnimator->SetFlag(kActive, playState == PlayStates::CityMap);
    _eventsButtonAnimator->SetFlag(kActive, playState == PlayStates::Events);
    _playState.Set(playState);
}

void PlayPanel::InteractableButtons(bool active) {
    for (const auto* button : {&_playButton, &_shopButton, &_eventsButton}) (*button)->SetInteractable(active);
}

void PlayPanel::PlayButtonAnimation(bool active) {
    if (active)
        _playAnimation->PlayBackward();
    else
        _playAnimation->Restart();
    for (const auto* animator : {&_shopButtonAnimator, &_eventsButtonAnimator})
        (*animator)->SetTrigger(active ? kShow : kHide);
}

void PlayPanel::ShowEventsNotificationBadge(int number) {
    ShowBadge(*_notificationsEventsBadge, *_notificationsEventsBadgeLbl, number);
}
void PlayPanel::ShowShopNotificationBadge(int number) {
    ShowBadge(*_notificationsShopBadge, *_notificationsShopBadgeLbl, number);
}

// --- tooltips

SceneObject& PlayPanel::ButtonObject(bool isShop) const { return (isShop ? _shopButton : _eventsButton)->Owner(); }

void PlayPanel::SetMainScreen(MainScreen& mainScreen) {
    _eventsTooltipsQueue->SetMainScreen(mainScreen);
    _shopTooltipsQueue->SetMainScreen(mainScreen);
}

void PlayPanel::UnsetMainScreen() {
    _eventsTooltipsQueue->UnsetMainScreen();
    _shopTooltipsQueue->UnsetMainScreen();
}

void PlayPanel::ExecuteCommandQueue() {
    _tooltipsWait.Stop();
    _tooltipsRun.Stop();
    _tooltipsWait = ShowTooltips();
}

// Features look for the first time a second after the screen has come: their tooltips are there by then.
Routine PlayPanel::ShowTooltips() {
    co_await Seconds(1);
    if (_pausedEventsCQ) co_await Until([this] { return !_pausedEventsCQ; });
    const bool hasEvents = _eventsTooltipsQueue->HasCommands(), hasShop = _shopTooltipsQueue->HasCommands();
    if (!hasEvents && !hasShop) co_return;
    const bool areEvents = hasEvents && hasShop ? _playerData->SettingsData().SetNewTooltipType() : hasEvents;
    _tooltipsRun = areEvents ? _eventsTooltipsQueue->ExecuteRandomCommand(*this, {})
                             : _shopTooltipsQueue->ExecuteCommandsRoutine(*this, {});
}
