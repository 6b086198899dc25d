#include "level/flow/states/JourneyScreenState.h"

#include "city/CityMainScreenController.h"
#include "core/messages/GlobalGameMessages.h"
#include "engine/streams/Broker.h"
#include "game/boot/GameLoadingSystem.h"
#include "game/boot/ReloadingView.h"
#include "game/boot/Scenes.h"
#include "level/flow/states/GameplayLoadingState.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(JourneyScreenState);

JourneyScreenState::JourneyScreenState() = default;
JourneyScreenState::~JourneyScreenState() = default;

// The way into the last level is forgotten at once: a reload takes a while.
void JourneyScreenState::OnEnter() {
    _transition.clear();
    _gameLoadingSystem->ReloadGameIfNeeded(EInitialState::City, [this] { LoadJourney(); });
}

void JourneyScreenState::LoadJourney() {
    SoundsSystem::RegisterBank(BankTypes::Journey);
    if (!_mainScreenController) {
        _mainScreenController = std::make_unique<CityMainScreenController>();
        SoundsSystem::Play(SoundIds::JingleStart);
    }
    _mainScreenController->ShowMainScreen([this] { GoToGamePlay(); });
    ShowCity();
    SoundsSystem::PlayMusic("music_journey");
    _goToGameplayMessageDisposable =
        Broker::On<GlobalGameMessages::GoToGameplayStateMessage>().Subscribe([this] { GoToGamePlay(); });
}

// It welcomes the player itself. Who can't see it goes on to the next level: the game never ends at an empty sky.
Task<> JourneyScreenState::ShowCity() {
    co_await _gameLoadingSystem->LoadCity();
    if (!IsEnabled()) co_return;
    if (Scene::Find(Scenes::CITY)) co_return;
    if (GameplayLoadingState::HasFailed()) co_return ReloadingView::ShowFailure();
    GoToGamePlay();
}

// Whoever sends the player away, no screen of the city follows him.
void JourneyScreenState::OnExit() {
    UiSystem::RemoveAllScreens();
    SoundsSystem::StopMusic("music_journey");
    _goToGameplayMessageDisposable.End();
    _gameLoadingSystem->UnloadCity();
}

void JourneyScreenState::OnDestroy() {
    if (_mainScreenController) _mainScreenController->DeInit();
}
