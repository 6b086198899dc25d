#include "level/flow/JourneyScreenState.h"

#include "core/boot/GameLoadingSystem.h"
#include "core/boot/ReloadingView.h"
#include "core/boot/Scenes.h"
#include "core/messages/GlobalGameMessages.h"
#include "engine/audio/Music.h"
#include "engine/streams/Broker.h"
#include "services/tracking/GameTrackingSystem.h"

REGISTER_COMPONENT(JourneyScreenState);

void JourneyScreenState::OnEnter() {
    _gameLoadingSystem->ReloadGameIfNeeded(EInitialState::City, [this] { LoadJourney(); });
}

void JourneyScreenState::LoadJourney() {
    _transition.clear();
    Log::Missing("CityController");
    ShowCity();
    Music::Play("music_journey");
    _goToGameplayMessageDisposable =
        Broker::On<GlobalGameMessages::GoToGameplayStateMessage>().Subscribe([this] { GoToGamePlay(); });
}

// Who can't see the city goes on to the next level: the game never ends at an empty sky.
Task<> JourneyScreenState::ShowCity() {
    co_await _gameLoadingSystem->LoadCity();
    if (!IsEnabled()) co_return;
    Scene* city = Scene::Find(Scenes::CITY);
    if (!city) {
        GoToGamePlay();
        co_return;
    }
    Scene::SetActive(*city);
    ReloadingView::Hide({}, false, 0.1f);
    if (auto* tracking = GameTrackingSystem::Find()) tracking->TrackInitialLoadTime();
}

void JourneyScreenState::OnExit() {
    Music::Stop("music_journey");
    _goToGameplayMessageDisposable.End();
    _gameLoadingSystem->UnloadCity();
}
