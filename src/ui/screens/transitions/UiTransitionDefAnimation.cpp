/*
 * Fires a trigger on the screen's own Animator and takes the transition's duration from a clip of
 * its controller.
 */
#include "ui/screens/transitions/UiTransitionDefAnimation.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "ui/screens/UiScreen.h"

REGISTER_ASSET(UiTransitionDefAnimation);

void UiTransitionDefAnimation::Play(UiScreen& screen, const std::string& trigger) {
    _animator = screen.Owner().GetComponent<Animator>();
    _animator->SetTrigger(trigger);
    const auto clips = _animator->Controller()->Clips();
    // Without clips the duration is 0, so PassedShare gives 1 at once.
    if (clips.empty())
        _duration = 0;
    else
        _duration = (trigger == _showTrigger ? clips.front() : clips.back())->length;
}
