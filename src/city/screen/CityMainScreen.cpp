#include "city/screen/CityMainScreen.h"

#include "city/CityController.h"
#include "city/buildings/BuildPanel.h"
#include "city/screen/CityPanel.h"
#include "economy/currencies/panels/CoinsPanel.h"
#include "economy/currencies/panels/LivesPanel.h"
#include "economy/rewards/flights/RewardsAnimator.h"
#include "engine/animation/tweens/TweenAnimation.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "features/season/bar/SeasonPassBar.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "presentation/tweens/MBTweenAnimation.h"
#include "services/ads/NoAdsScreen.h"
#include "tutorials/overlay/TutorialOverlay.h"
#include "ui/main_screen/IdleMainScreenCommandQueue.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(CityMainScreen);

void CityMainScreen::Init(Callback playButtonCallback, Callback settingsButtonCallback) {
    MainScreen::Init(std::move(playButtonCallback), std::move(settingsButtonCallback));
    _quitBuildModeButton->Init([this] { OnQuitBuildModeButtonSelected(); });
}

void CityMainScreen::InitFLM(bool isFLMEnabled) {
    _buildPanel->Init([this] { OnFinishBuildMode(); }, isFLMEnabled);
}

// Only who places what has waited may stop and go on later.
void CityMainScreen::Setup(CityController& controller) {
    _cityController = controller;
    _cityPanel->Init(controller);
    _modeChanged = controller.ModeReactive().Subscribe([this](CityMode mode) {
        const bool mayStop = mode == CityMode::Build && _cityController->IsOnContinuosBuildMode();
        _quitBuildModeButton->Owner().SetActive(mayStop);
    });
}

void CityMainScreen::Deinit() {
    MainScreen::Deinit();
    _modeChanged.End();
    if (_buildPanel) _buildPanel->Deinit();
}

bool CityMainScreen::IsFreeFor(const MainScreenCommandQueue& queue) const {
    return MainScreen::IsFreeFor(queue) && (!_cityController || !_cityController->IsBuilding());
}

// Stars fly to the counters before the city rests, and they are still leaving when the first place is being looked for.
void CityMainScreen::OnUpdate() {
    _topPanel->takesTouches =
        !_cityController || (_cityController->IsWelcomeOver() && _cityController->Mode() == CityMode::Idle);
}

// --- the panel of the city

void CityMainScreen::ShowCityPanel() { _cityPanelAnimation->PlayBackward(); }
bool CityMainScreen::UpdateState(const std::string& cityName, Sprite* badge, bool doAnim) {
    return _cityPanel->UpdateState(cityName, badge, doAnim);
}
void CityMainScreen::AddPeople(int count, const Vec2& start) { _cityPanel->AddPeople(count, start); }

void CityMainScreen::HideTopPanel() {
    if (!IsTopPanelHidden()) {
        _cityPanelAnimation->Complete();
        SeasonPassAnimation().Complete();
    }
    MainScreen::HideTopPanel();
}
void CityMainScreen::ShowOnlyCoins(bool showPlusButton) {
    MainScreen::ShowOnlyCoins(showPlusButton);
    _cityPanelAnimation->PlayForward();
    SeasonPassAnimation().PlayForward();
}
void CityMainScreen::RewindTopPanel() {
    MainScreen::RewindTopPanel();
    _cityPanelAnimation->Rewind();
}
void CityMainScreen::RestartTopPanel() {
    MainScreen::RestartTopPanel();
    _cityPanelAnimation->Restart();
}
void CityMainScreen::ForwardTopPanel() {
    MainScreen::ForwardTopPanel();
    _cityPanelAnimation->PlayForward();
}
void CityMainScreen::ShowTopPanel() {
    MainScreen::ShowTopPanel();
    _cityPanelAnimation->PlayBackward();
}

// --- building

void CityMainScreen::PlayBuildButtonAnimation(bool active, bool tutorial) {
    _buildPanel->PlayBuildAnimation(active, tutorial);
}
void CityMainScreen::StartContinuosBuildMode() {
    if (!_cityController) return;
    _cityController->StartContinuosBuildMode([this](int waiting) { UpdateBuildPanelNotificationCounter(waiting); });
}
void CityMainScreen::UpdateBuildPanelNotificationCounter(int notificationNumber) {
    _buildPanel->SetNotificationNumber(notificationNumber);
}
void CityMainScreen::OnFinishBuildMode() {
    if (_cityController) _cityController->FinishBuildMode();
}
void CityMainScreen::OnQuitBuildModeButtonSelected() {
    if (_cityController) _cityController->StopContinuosBuildMode();
}
