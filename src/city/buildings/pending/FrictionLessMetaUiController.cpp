#include "city/buildings/pending/FrictionLessMetaUiController.h"

#include "city/buildings/pending/FrictionLessMetaBuildButton.h"
#include "city/buildings/pending/FrictionLessMetaFeature.h"
#include "city/screen/CityMainScreen.h"
#include "core/messages/FrictionlessMetaMessages.h"
#include "engine/streams/Broker.h"
#include "ui/screens/UiSystem.h"

FrictionLessMetaUiController::FrictionLessMetaUiController(
    FrictionLessMetaFeature& flmFeature, const FrictionLessMetaBuildButton& startBuildModeButtonTemplate)
    : _flmFeature(flmFeature), _startBuildModeButtonTemplate(startBuildModeButtonTemplate) {
    using FrictionlessMetaMessages::BuildingCountUpdated;
    _disposable += UiSystem::WhenActivated<::MainScreen>(
        [this](::MainScreen&) { UpdateVisibility(int(_flmFeature.BuildingsPending().size())); });
    _disposable += Broker::On<BuildingCountUpdated>().Subscribe(
        [this](const BuildingCountUpdated& message) { UpdateVisibility(message.count); });
}

void FrictionLessMetaUiController::DeInit() {
    RemoveStartBuildModeButton();
    _disposable.Clear();
}

void FrictionLessMetaUiController::UpdateVisibility(int buildingsCount) {
    if (_flmFeature.Enabled() && MainScreen() && buildingsCount > 0)
        CreateStartBuildModeButton();
    else
        RemoveStartBuildModeButton();
}

void FrictionLessMetaUiController::CreateStartBuildModeButton() {
    const int waiting = int(_flmFeature.BuildingsPending().size());
    if (_startBuildModeButton) return _startBuildModeButton->SetNotificationNumber(waiting);
    SceneObject& button = MainScreen()->AddButton(_startBuildModeButtonTemplate.Owner(), /*isLeft=*/true,
                                                  /*firstSibling=*/true, /*lastSibling=*/false);
    _startBuildModeButton = button.GetComponent<FrictionLessMetaBuildButton>();
    _startBuildModeButton->Init(waiting, [this] { OnStartBuildMode(); });
}

void FrictionLessMetaUiController::RemoveStartBuildModeButton() {
    if (_startBuildModeButton) _startBuildModeButton->Owner().Destroy();
    _startBuildModeButton = nullptr;
}

void FrictionLessMetaUiController::OnStartBuildMode() {
    if (CityMainScreen* screen = MainScreen()) screen->StartContinuosBuildMode();
}

CityMainScreen* FrictionLessMetaUiController::MainScreen() {
    if (!_mainScreen) _mainScreen = UiSystem::GetStackedUiScreen<CityMainScreen>();
    return _mainScreen.Get();
}
