/*
 * Leads the player from a won level to whatever comes next. Entering announces the win and shows
 * the celebration, whose end sets EndLevelSequence. When the shared state variable then turns to
 * Win, an ad may run and the won screen opens. Closing that screen leads either straight on or
 * through the booster popup, and both ways end in GoToNextState. A screen that can't be shown is
 * skipped, so the chain doesn't stall.
 */
#include "level/flow/states/LevelCompletedState.h"

#include "boosters/prelevel/PreLevelBoosterPopupController.h"
#include "core/messages/DebugMessages.h"
#include "core/messages/GameplayMessages.h"
#include "core/services/ServiceLocator.h"
#include "engine/streams/Broker.h"
#include "game/player/PlayerDataSystem.h"
#include "hud/level_end/won/CelebrationScreen.h"
#include "hud/level_end/won/LevelWonScreen.h"
#include "level/board/Level.h"
#include "level/data/PlayerProgressionData.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GameScoreSystem.h"
#include "level/goals/GoalsSystem.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/ads/AdsSystem.h"
#include "ui/screens/ScreenFactorySystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(LevelCompletedState);

using GlobalGameMessages::GameplayMessages::LevelFinishedMessage;

LevelCompletedState::LevelCompletedState()
    : _preLevelBoostersController(std::make_unique<PreLevelBoosterPopupController>()) {}
LevelCompletedState::~LevelCompletedState() = default;

void LevelCompletedState::OnEnter() {
    _transition.clear();
    Broker::Publish(LevelFinishedMessage{true, _gameplay->CurrentLevel()->LevelNumber()});
    // Subscribed before the celebration is shown, because without a celebration screen
    // EndCelebration changes the state within this same call.
    _disposable += _gameplayState->State.Subscribe([this](GameplayState state) { OnGameplayStateChanged(state); });
    // A shortcut that jumps over the rest of the chain, with the message choosing between next
    // level and city.
    _disposable += Broker::On<DebugMessages::DEBUG_GoToNextState>().Subscribe(
        [this](const auto& message) { GoToNextState(message.goToNextLevel); });
    SoundsSystem::StopMusic("music_level");
    const auto* celebration = UiSystem::ShowScreen<CelebrationScreen>(
        [this](CelebrationScreen& screen) { screen.Init([this] { EndCelebration(); }); });
    // Nobody would call the end of a celebration that didn't appear, so it is ended here.
    if (!celebration) EndCelebration();
}

void LevelCompletedState::EndCelebration() {
    _gameplayState->State.Set(GameplayState::EndLevelSequence);
    UiSystem::CloseScreen<CelebrationScreen>();
}

void LevelCompletedState::OnGameplayStateChanged(GameplayState state) {
    if (state == GameplayState::Win) OpenLevelWin();
}

void LevelCompletedState::OpenLevelWin() {
    auto& progression = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData();
    // Read before the ad, so the callback carries a fixed number however long the ad takes.
    const int level = progression.PreviousLevelNumber();  // the win went on to the next one
    ServiceLocator::GetService<Corvex::AdsSystem>()->ShowInterstitialForType(
        FSType::AfterLevelCompleted, [this, level] {
            _levelWonScreen = ServiceLocator::GetService<ScreenFactorySystem>()->LevelWonScreen(
                _gameplay->GoalsSystem().CurrentGoals(), level,
                ServiceLocator::GetService<GameScoreSystem>()->GetFinalStars(),
                [this](bool startNextLevel) { RemoveLevelWon(startNextLevel); });
            // With no screen there is no button to press, so the player goes on as if the next
            // level had been declined.
            if (!_levelWonScreen) RemoveLevelWon(/*startNextLevel=*/false);
        });
}

void LevelCompletedState::RemoveLevelWon(bool startNextLevel) {
    // Empties the member first, so that OnExit doesn't close the same screen a second time. The
    // local Ref still serves for the Deinit below.
    const Ref<LevelWonScreen> screen = std::exchange(_levelWonScreen, nullptr);
    if (!screen) return GoToNextState(startNextLevel);
    UiSystem::CloseScreen(ShortTypeNameOf(*screen), [this, startNextLevel] { LevelWonClosed(startNextLevel); });
    screen->Deinit();
}

void LevelCompletedState::LevelWonClosed(bool startNextLevel) {
    if (!startNextLevel) return GoToNextState(false);
    // The boosters are offered only on the way to another level; the transition waits for the
    // popup's callback.
    _preLevelBoostersController->Show(false, [this] { GoToNextState(true); });
}

void LevelCompletedState::GoToNextState(bool startNextLevel) {
    // Set before the transition, so the choice is in place when OnUpdate reports that the state is
    // done.
    _shouldSkipMeta = startNextLevel;
    _transition = LevelWon;
}

void LevelCompletedState::OnExit() {
    // Without this, a state entered again would react twice to each change.
    _disposable.Clear();
    if (const Ref<LevelWonScreen> screen = std::exchange(_levelWonScreen, nullptr)) {  // nobody waits for it any more
        UiSystem::CloseScreen(ShortTypeNameOf(*screen));
        screen->Deinit();
    }
}
