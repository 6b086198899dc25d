/*
 * Plays the two animations that follow a taken offer: the extra balls and the power-ups. Init
 * stores the callbacks, and animation events then call the other handlers, so Init has to run
 * before the first event. Each object serves once: at its end it reports and destroys its owner.
 */
#include "hud/level_end/offers/EGPExtras.h"

#include "boosters/prelevel/PreLevelBoosterDef.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/tasks/Routine.h"
#include "engine/ui/graphics/Label.h"
#include "presentation/animation/projectiles/Projectiles.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(EGPExtraBalls);
REGISTER_COMPONENT(EGPExtraPowerUps);
AWAITS_EVENTS(EGPExtraBalls, "OnStartAddingBalls", "OnAnimationDone");
AWAITS_EVENTS(EGPExtraPowerUps, "OnAnimationDone");

void EGPExtraBalls::Init(int moves, std::function<void(float)> onStartAddingBalls,
                         std::function<void()> onAnimationDone) {
    _movesLabel->SetText(fmt::format("+{}", moves));
    _onStartAddingBalls = std::move(onStartAddingBalls);
    _onAnimationDone = std::move(onAnimationDone);
}

void EGPExtraBalls::OnStartAddingBalls() {
    const AnimatorStateInfo state = _animator->CurrentState();
    // Passes on the time left in the current state: a length of 2 seconds at 0.25 gives 1.5,
    // scaled by the multiplier.
    _onStartAddingBalls((state.length - state.normalizedTime * state.length) * _timeLeftMultiplier);
}

void EGPExtraBalls::Throw(int balls, float between, const Vec3& target) {
    for (int i = 0; i < balls; ++i)
        CallAfter(*this, i * between, [this, target] {
            auto& ball = Instantiate(*_ball, &Owner());
            ball.Owner().SetPosition(_movesLabel->Owner().Position());
            SoundsSystem::Play("bonus_launch");
            // The ball is a child of this object and can be destroyed with it before it lands.
            ball.GoToDestination(target, [flown = Ref(ball.Owner())] {
                if (flown) flown->Destroy();
            });
        });
}

void EGPExtraBalls::OnAnimationDone() {
    // Called before the owner is destroyed, since the callback lives in this component.
    _onAnimationDone();
    Owner().Destroy();
}

void EGPExtraPowerUps::Init(const std::map<PreLevelBoosterType, int>& powerups, std::function<void()> onAnimationDone) {
    // Only the presence of a type counts, not its amount.
    for (const PowerUpIcon& icon : _powerUpIcons) icon.Icon->SetActive(powerups.contains(icon.Type));
    _onAnimationDone = std::move(onAnimationDone);
}

void EGPExtraPowerUps::OnAnimationDone() {
    _onAnimationDone();
    Owner().Destroy();
}
