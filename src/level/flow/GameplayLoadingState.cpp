#include "level/flow/GameplayLoadingState.h"

#include "core/boot/GameLoadingSystem.h"
#include "core/boot/ReloadingView.h"
#include "engine/audio/Music.h"
#include "services/tracking/GameTrackingSystem.h"

REGISTER_COMPONENT(GameplayLoadingState);

void GameplayLoadingState::OnEnter() {
    _gameLoadingSystem->ReloadGameIfNeeded(EInitialState::GamePlay, [this] { LoadGamePlay(); });
}

// Until there are levels, a board to throw balls at.
Task<> GameplayLoadingState::LoadGamePlay() {
    Log::Missing("LevelsBasedGameplay");
    _board = SceneLoad::Additive({"scenes/Workbench"});
    if (!co_await _board.Wait()) {
        ReloadingView::ShowFailure();
        co_return;
    }
    ReloadingView::Hide({}, true, 0);
    if (auto* tracking = GameTrackingSystem::Find()) tracking->TrackInitialLoadTime();
}

void GameplayLoadingState::OnDestroy() {
    Music::Stop("music_level");
    _board.Unload();
}
