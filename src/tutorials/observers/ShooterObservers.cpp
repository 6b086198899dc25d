#include "tutorials/observers/ShooterObservers.h"

#include "core/messages/GameplayMessages.h"
#include "engine/scene/World.h"
#include "engine/streams/Broker.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "shooter/launcher/Shooter.h"
#include "tutorials/TutorialSequence.h"

REGISTER_COMPONENT(ShooterBallDroppedActionObserver);
REGISTER_COMPONENT(ShooterBallsFusedActionObserver);
REGISTER_COMPONENT(ShooterBallsSpawnedActionObserver);
REGISTER_COMPONENT(ShooterBallsSwappedActionObserver);

void ShooterBallDroppedActionObserver::OnActionStarted() {
    TutorialActionObserver::OnActionStarted();
    using GlobalGameMessages::GameplayMessages::ShootPerformedMessage;
    _disposable += Broker::On<ShootPerformedMessage>().Subscribe([this] { OnBallDropped(); });
}

void ShooterBallsFusedActionObserver::OnActionStarted() {
    TutorialActionObserver::OnActionStarted();
    if (const auto* gameplay = World::FindFirst<LevelsBasedGameplay>())
        _disposable += gameplay->Shooter().BallFused.Subscribe([this] { OnActionCompleted(); });
}

void ShooterBallsSpawnedActionObserver::OnActionStarted() {
    TutorialActionObserver::OnActionStarted();
    if (const auto* gameplay = World::FindFirst<LevelsBasedGameplay>())
        _disposable += gameplay->Shooter().BallSpawned.Subscribe([this] { OnActionCompleted(); });
}

void ShooterBallsSwappedActionObserver::OnActionStarted() {
    TutorialActionObserver::OnActionStarted();
    _gameplay = World::FindFirst<LevelsBasedGameplay>();
    if (!_gameplay) return;
    _gameplay->Shooter().ShootBlocked = blockShoot;
    _disposable += _gameplay->Shooter().BallsSwapped.Subscribe([this, from = Clock::Now() + delay] {
        if (Clock::Now() < from) return;
        Unblock();
        OnActionCompleted();
    });
}

void ShooterBallsSwappedActionObserver::OnActionCancelled() {
    Unblock();
    TutorialActionObserver::OnActionCancelled();
}

void ShooterBallsSwappedActionObserver::OnDisable() {
    Unblock();
    TutorialActionObserver::OnDisable();
}

void ShooterBallsSwappedActionObserver::Unblock() {
    if (_gameplay) _gameplay->Shooter().ShootBlocked = false;
    _gameplay = nullptr;
}
