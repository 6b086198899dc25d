/*
 * Plays the end of a lost level. The board effect runs first, then after a short delay comes the
 * offer to go on. If the player refuses, an ad may run, the level is counted as failed and the
 * failure screen lets him retry or leave. Each of these choices fills the transition, which
 * OnUpdate returns. Nothing is booked as a failure before the offer is refused.
 */
#include "level/flow/states/LoseLevelState.h"

#include "core/messages/GameplayMessages.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/LivesSystem.h"
#include "engine/streams/Broker.h"
#include "engine/streams/Timers.h"
#include "hud/level_end/EGPManager.h"
#include "hud/level_end/lost/LoseLevelScreenController.h"
#include "level/board/Level.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/VisualsLevelData.h"
#include "level/flow/ELevelEndReason.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "pieces/effects/BoardLoseEffect.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/ads/AdsSystem.h"
#include "services/tracking/GameTrackingSystem.h"

REGISTER_COMPONENT(LoseLevelState);

LoseLevelState::LoseLevelState() = default;
LoseLevelState::~LoseLevelState() = default;

void LoseLevelState::OnEnter() {
    _loseLevelScreenController = std::make_unique<LoseLevelScreenController>(*_gameplay, *_livesSystem);
    _transition.clear();
    const auto& death = _gameSettings->GameData().VisualLevelData().boardDeathAnimData;
    _boardLoseEffect = std::make_unique<BoardLoseEffect>(death.boardDeathAnimCurve, *_gameplay->CurrentLevel(),
                                                         _gameplay->PiecesManager());
    // Two waits follow each other: the effect's own time, then the delay, which starts only when
    // the effect reports its end.
    _boardLoseEffect->StartEffectAnimation(death.boardDeathAnimTime, [this] {
        _failScreenTimer = Timers::After(_delayFailScreen, [this] { ShowEGP(); });
    });
    SoundsSystem::PauseMusic("music_level");
    _egpManager->Init(*_gameplay);
}

std::string_view LoseLevelState::OnUpdate() {
    // The effect has no clock of its own here and moves on by this call in each update.
    _boardLoseEffect->Update();
    return _transition;
}

void LoseLevelState::OnExit() {
    // Leaving during the delay must cancel it, or the offer would appear over the next state.
    _failScreenTimer.End();
    _boardLoseEffect->RemoveEffect();
}

// Who takes the offer has the level going on already.
void LoseLevelState::ShowEGP() {
    _egpManager->ShowEGP([this] { _transition = TransitionEgpLevel; }, [this] { ShowFailureScreen(); });
}

void LoseLevelState::ShowFailureScreen() {
    // The failure is settled in the ad's callback, so the booking and the screen come after the
    // ad.
    ServiceLocator::GetService<Corvex::AdsSystem>()->ShowInterstitialForType(FSType::BeforeRetry, [this] {
        // Comes before the screen and the check of the lives, so that both follow the settled
        // life.
        SetLevelAsFailed();
        _loseLevelScreenController->ShowScreen([this] { _transition = TransitionRetryLevel; },
                                               [this] { _transition = TransitionFailLevel; });
        // Compared after ResetPlayingLive has run, so it tests the count that the player is left
        // with.
        if (_livesSystem->Lives() == 0) ServiceLocator::GetService<GameTrackingSystem>()->TrackOutOfLives();
    });
}

void LoseLevelState::SetLevelAsFailed() {
    const int level = _gameplay->CurrentLevel()->LevelNumber();
    _livesSystem->ResetPlayingLive();
    // Bonus fruit levels are left out of the tracking, but the message below still goes out for
    // them.
    if (!_gameplay->IsBonusFruitLevel())
        ServiceLocator::GetService<GameTrackingSystem>()->TrackLevelFailed(level, ELevelEndReason::NoMoves, false);
    // The false marks a level that was not won; LevelCompletedState publishes the same message
    // with true.
    Broker::Publish(GlobalGameMessages::GameplayMessages::LevelFinishedMessage{false, level});
    BreadcrumbsLogger::Log(fmt::format("LooseLevelState::SetLevelAsFailed - LevelId: {}", level));
}
