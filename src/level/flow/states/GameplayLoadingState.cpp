/*
 * Brings up a level in steps: first the background, then a reload of the game if one is needed,
 * then the gameplay object and its Init. Success hides the reloading view and moves on to the
 * goals. Failure cleans up and reloads the game into the city. The gameplay object is shared with
 * the other level states and is created only when there is none yet.
 */
#include "level/flow/states/GameplayLoadingState.h"

#include "core/services/ServiceLocator.h"
#include "economy/currencies/LivesSystem.h"
#include "game/boot/GameLoadingSystem.h"
#include "game/boot/ReloadingView.h"
#include "level/board/background/BackgroundTextureLoader.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/tracking/GameTrackingSystem.h"

REGISTER_COMPONENT(GameplayLoadingState);

void GameplayLoadingState::OnEnter() {
    _transition.clear();
    Load();
}

Task<> GameplayLoadingState::Load() {
    co_await _bgLoader->UpdateBackground();
    // The state may have been left while the background was loading, and then no level may start.
    if (!IsEnabled()) co_return;
    _gameLoadingSystem->ReloadGameIfNeeded(EInitialState::GamePlay, [this] { LoadGamePlay(); });
}

void GameplayLoadingState::LoadGamePlay() {
    SoundsSystem::RegisterBank(BankTypes::Level);
    SoundsSystem::PlayMusic("music_level");
    _shouldSkipMeta = false;
    // A gameplay object from an earlier level is used again, and only its Init runs anew.
    if (!_gameplay) {
        const Template* gameplay = _gameplayTemplate.Load();
        if (gameplay) _gameplay = gameplay->Instantiate(Owner().Parent()).GetComponent<LevelsBasedGameplay>();
    }
    // Written on each pass, so a level that loads clears an earlier failure.
    _hasFailed = !_gameplay || !_gameplay->Init();
    if (_hasFailed) return GoBackToTheCity();

    ReloadingView::Hide({}, true, 0);
    if (auto* tracking = GameTrackingSystem::Find()) tracking->TrackInitialLoadTime();
    FinishState();
}

// There is no such level, or it can't be read. The player keeps the life that it would have cost.
void GameplayLoadingState::GoBackToTheCity() {
    SoundsSystem::StopMusic("music_level");
    auto& lives = *ServiceLocator::GetService<LivesSystem>();
    if (lives.IsLiveAtStake()) lives.RestoreLive();
    // Reached with an object when Init failed, and without one when the template gave none.
    if (_gameplay) {
        _gameplay->DeInit();
        _gameplay->Owner().Destroy();
    }
    _gameLoadingSystem->ReloadGame(EInitialState::City);
}

void GameplayLoadingState::FinishState() {
    _transition = OnShowGoals;
    _gameplayState->State.Set(GameplayState::ShowingGoals);
}

void GameplayLoadingState::OnDestroy() {
    if (_bgLoader) _bgLoader->UnloadCurrentBackground();
}
