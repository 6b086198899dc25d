#include "level/flow/states/UnloadingGameplayState.h"

#include "core/services/ServiceLocator.h"
#include "economy/currencies/LivesSystem.h"
#include "game/boot/ReloadingView.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "presentation/audio/SoundsSystem.h"
#include "ui/SettingsData.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(UnloadingGameplayState);

void UnloadingGameplayState::OnEnter() {
    _transition.clear();
    SoundsSystem::StopMusic("music_level");
    ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->SettingsData().StartLoadingTime();
    if (_gameSettings->GameData().ShowLoadingScreen())
        ReloadingView::Show([this] { OnFadeInDone(); }, true, true, false);
    else
        OnFadeInDone();
}

void UnloadingGameplayState::OnFadeInDone() {
    if (!_gameplay) return;  // the callback comes for each part of the loading screen
    UnloadGameplay();
    _transition = _shouldSkipMeta ? START_NEW_LEVEL : ON_TRANSITION_END;
    if (_shouldSkipMeta) ServiceLocator::GetService<LivesSystem>()->SpendLive();  // as whoever comes from the city
}

// No screen of the level follows the player into the city, also not the shop that he was in.
void UnloadingGameplayState::UnloadGameplay() {
    _gameplay->DeInit();
    UiSystem::RemoveAllScreens();
    _gameplay->Owner().Destroy();
    _gameplay = nullptr;
    _gameplayState->State.Set(GameplayState::None);
}
