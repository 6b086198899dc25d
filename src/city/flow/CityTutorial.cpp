// The first visit: the player learns to build.
#include "city/CityController.h"
#include "city/CityMainScreenController.h"
#include "city/buildings/BuildMode.h"
#include "city/buildings/choice/BuildingRandomizer.h"
#include "city/grid/CityCamera.h"
#include "city/people/CitizensManager.h"
#include "city/screen/CityMainScreen.h"
#include "city/state/CityState.h"
#include "core/services/BreadcrumbsLogger.h"
#include "engine/input/Input.h"
#include "game/features/FeaturesSystem.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "tutorials/overlay/TutorialOverlay.h"

namespace {
enum Step { kWelcome, kMoveBuilding, kPressBuild, kWelcomeWithPets };
constexpr float kStepLeaves = 0.3f;
}  // namespace

void CityController::StartTutorial(int starsEarned, Callback callback) {
    StopAllActions();
    DoTutorial(starsEarned, std::move(callback));
}

// With the building the levels so far are paid: a visit that ends later on doesn't begin it again.
Routine CityController::DoTutorial(int starsEarned, Callback callback) {
    BreadcrumbsLogger::Log("CityController::DoTutorial - starts");
    mainScreen->ShowHideAll().PlayForward();
    cameraController->LockTouches = true;
    IsOnTutorial.Set(true);
    co_await GiveLevelRewards(starsEarned, /*skipRegularBuilding=*/false);

    mainScreen->ShowFade(false);
    mainScreen->HideTopPanel();
    const Feature* pets = _featuresSystem->GetFeature("PetsFeature");
    co_await ShowWelcome(pets && pets->IsEnabled() ? kWelcomeWithPets : kWelcome);

    IBuilding* building = nullptr;  // none in a full city
    const Choices choices = randomizer->GetTutorialChoices();
    if (HasRoomForAny(choices))
        co_await TeachToBuild(choices, building);
    else
        ForgetOffer([this] { NoteLevel(); });
    ShowCityMainUI();
    co_await Seconds(kStepLeaves);
    cameraController->LockTouches = false;
    IsOnTutorial.Set(false);
    if (building) _onBuildingBuilt.Emit(*building);
    EndWelcome(callback);
}

Routine CityController::TeachToBuild(Choices choices, IBuilding*& building) {
    const TaskSource<IBuilding*> placed;
    TutorialPanel& panel = mainScreen->TutorialPanel();
    InitBuildingChoices(choices, [=, this](IBuilding& house) {
        NoteLevel();
        placed.Finish(&house);
    });
    constexpr float kTilesAppear = 1;
    co_await Seconds(kTilesAppear);
    panel.Show(kMoveBuilding);
    co_await LeadToAnotherPlace();
    panel.Hide(kMoveBuilding);
    co_await Seconds(kStepLeaves);

    panel.Show(kPressBuild);
    mainScreen->PlayBuildButtonAnimation(/*active=*/true, /*tutorial=*/true);
    building = co_await placed;
    mainScreen->PlayBuildButtonAnimation(false, false);
    panel.Hide(kPressBuild);
    co_await Seconds(kStepLeaves);

    co_await _citizensManager->MoveCharactersToHouse(*this, *building);
}

// Whoever picks another building meanwhile is led on with that one.
Routine CityController::LeadToAnotherPlace() {
    constexpr float kTilesShown = 0.1f;
    for (const ::BuildMode* led = nullptr; buildMode && !buildMode->SpaceChanged(); co_await NextFrame()) {
        if (led == buildMode.get() || buildMode->State() != BuildMode::States::Editing) continue;
        led = buildMode.get();
        buildMode->ShowTiles();
        co_await Seconds(kTilesShown);
        if (buildMode.get() == led) buildMode->NextPlaceForTutorialArrow();
    }
}

// Until a tap, or for as long as it takes to read it.
Routine CityController::ShowWelcome(int step) {
    constexpr float kFirstTutorialDuration = 3;
    mainScreen->TutorialPanel().Show(step);
    const double end = Clock::Now() + kFirstTutorialDuration;
    co_await Until([end] { return Input::WasPointerPressed() || Clock::Now() >= end; });
    mainScreen->TutorialPanel().Hide(step);
    co_await Seconds(kStepLeaves);
}
