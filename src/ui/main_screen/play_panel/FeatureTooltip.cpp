#include "ui/main_screen/play_panel/FeatureTooltip.h"

#include "city/CityController.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

void FeatureTooltipComponent::Follow(const Reactive<bool>& hasNews) {
    _hasNews = &hasNews;
    _changes.Clear();
    _changes += hasNews.OnChange([this](bool isThere) {
        if (!isThere) ForceHideTooltip();
    });
    _changes += UiSystem::OnScreenActivated().Subscribe([this](UiScreen* screen) {
        if (dynamic_cast<MainScreen*>(screen)) return StartCheckingVisibility();
        StopCheckingVisibility();
        ForceHideTooltip();
    });
    FollowCity();
}

void FeatureTooltipComponent::FollowCity() {
    if (Data().ShowAfterCityBuildStep())
        _cityLoads = CityController::OnLoaded().Subscribe([this](const CityController& city) { OnCityLoaded(city); });
}

void FeatureTooltipComponent::OnCityLoaded(const CityController& city) {
    _cityGrows = city.IsOnLevelUpReactive().OnPair([this](bool wasGrowing, bool isGrowing) {
        if (wasGrowing && !isGrowing) OnCityGrown();
    });
}

// Besides the one at the start of the session there is one such tooltip, whoever shows it.
void FeatureTooltipComponent::OnCityGrown() {
    const int shownByNow = Data().ShowOnSessionStart() ? 1 : 0;
    if (HasNews() && !IsShowing() && ShownTimesInSession() <= shownByNow) TryShowTooltip();
}
