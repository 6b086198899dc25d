#include "level/flow/states/JourneyScreenState.h"

#include "core/messages/GlobalGameMessages.h"
#include "engine/streams/Broker.h"
#include "game/boot/GameLoadingSystem.h"
#include "game/boot/ReloadingView.h"
#include "game/boot/Scenes.h"
#include "level/flow/states/GameplayLoadingState.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/tracking/GameTrackingSystem.h"

REGISTER_COMPONENT(JourneyScreenState);

// The way into the last level is forgotten at once: a reload takes a while.
void JourneyScreenState::OnEnter() {
    _transition.clear();
    _gameLoadingSystem->ReloadGameIfNeeded(EInitialState::City, [this] { LoadJourney(); });
}

void JourneyScreenState::LoadJourney() {
    SoundsSystem::RegisterBank(BankTypes::Journey);
    Log::Missing("CityMainScreenController");
    if (std::exchange(_isFirstVisit, false)) SoundsSystem::Play(SoundIds::JingleStart);
    ShowCity();
    SoundsSystem::PlayMusic("music_journey");
    _goToGameplayMessageDisposable =
        Broker::On<GlobalGameMessages::GoToGameplayStateMessage>().Subscribe([this] { GoToGamePlay(); });
}

// Who can't see the city goes on to the next level: the game never ends at an empty sky.
Task<> JourneyScreenState::ShowCity() {
    co_await _gameLoadingSystem->LoadCity();
    if (!IsEnabled()) co_return;
    Scene* city = Scene::Find(Scenes::CITY);
    if (!city) {
        if (GameplayLoadingState::HasFailed()) co_return ReloadingView::ShowFailure();
        co_return GoToGamePlay();
    }
    Scene::SetActive(*city);
    ReloadingView::Hide({}, true, 0.1f);
    if (auto* tracking = GameTrackingSystem::Find()) tracking->TrackInitialLoadTime();
}

void JourneyScreenState::OnExit() {
    SoundsSystem::StopMusic("music_journey");
    _goToGameplayMessageDisposable.End();
    _gameLoadingSystem->UnloadCity();
}
