#include "layers/eaters/kinds/PigAnimationController.h"

#include "engine/animation/AwaitedEvents.h"
#include "engine/base/Random.h"
#include "engine/tasks/Routine.h"
#include "presentation/effects/ParticleEffects.h"

REGISTER_COMPONENT(PigAnimationController);
AWAITS_EVENTS(PigAnimationController, "EatAnimationDone", "HitAnimationDone");

void PigAnimationController::OnEnable() {
    _eating = false;
    _pigAnimator->SetNumber(IdleOffset, Random::Range(0.f, 1.f));
}

void PigAnimationController::StartEatAnimation(const Color& crumbs, std::function<void()> onEaten) {
    _eating = true;
    _onEatCallback = std::move(onEaten);
    ParticlesExtensions::SetColor(*_eatenBallPieces, crumbs);
    CallAfter(*this, _eatingAnimationDelay, [this] { _pigAnimator->SetFlag(BallEatParam, true); });
}

void PigAnimationController::EatAnimationDone() {
    _pigAnimator->SetFlag(BallEatParam, false);
    _eating = false;
    if (const auto eaten = std::exchange(_onEatCallback, nullptr)) eaten();
}

void PigAnimationController::Stop() { Routines::StopAll(*this); }
