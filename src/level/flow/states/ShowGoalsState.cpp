/*
 * Presents the goals of a level and then hands over to play. The command queue gets its
 * dependencies before the presentation starts and gives them up as soon as it ends. After that an
 * ad may run, and only then does the state change. A test level skips the presentation but takes
 * the same way out.
 */
#include "level/flow/states/ShowGoalsState.h"

#include "boosters/prelevel/PreLevelBoosterSettings.h"
#include "core/services/ServiceLocator.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "level/flow/GameplayPresentationController.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "services/ads/AdsSystem.h"
#include "ui/main_screen/GameplayCommandQueue.h"

REGISTER_COMPONENT(ShowGoalsState);

ShowGoalsState::ShowGoalsState() = default;
ShowGoalsState::~ShowGoalsState() = default;

int ShowGoalsState::CurrentLevel() const {
    return ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData().CurrentLevel();
}

void ShowGoalsState::OnEnter() {
    _transition.clear();
    _gameplayCommandQueue->SetDependencies(*_levelSnapshot, *_gameplay, *this);
    _gameplayPresentationController =
        std::make_unique<GameplayPresentationController>(*_gameplay, *_gameplayState, *_gameplayCommandQueue);
    if (_gameSettings->DebugSettings().testLevelDefinition) return FinishState();
    // With an unlock level of 5, level 4 gives true, and levels 5 and up give false.
    const bool areGoalsNew =
        CurrentLevel() < _preLevelBoosterSettings->UnlockLevel();  // else they stood above the boosters
    _gameplayPresentationController->StartPresentation(areGoalsNew, [this] { FinishState(); });
}

void ShowGoalsState::FinishState() {
    _gameplayCommandQueue->UnsetDependencies();
    _gameplay->OnGoalPresentationRemoved();
    // On the very level that unlocks the boosters, the player goes on without an ad.
    if (CurrentLevel() == _preLevelBoosterSettings->UnlockLevel()) return GoToShowingPreLevelBoosters();
    ServiceLocator::GetService<Corvex::AdsSystem>()->ShowInterstitialForType(FSType::GoalPresentation,
                                                                             [this] { GoToShowingPreLevelBoosters(); });
}

void ShowGoalsState::GoToShowingPreLevelBoosters() {
    // PlayingState takes the value set below as the sign of a fresh start, so it must be in place
    // before that state is entered.
    _transition = OnStartPlaying;
    _gameplayState->State.Set(GameplayState::ShowingPreLevelBoosters);
}
