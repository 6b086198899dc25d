/*
 * Joins two animations behind the interface of one: the end state belongs to showAnim and the
 * begin state to hideAnim. It keeps no progress of its own, so both links must be set before it is
 * used.
 */
#pragma once
#include "presentation/tweens/MBTweenAnimationAbstract.h"

namespace MBTweens {

// Shown by one animation and hidden by another.
class MBTweenAnimationComposite : public MBTweenAnimationAbstract {
public:
    // Listeners join the event of the part itself, so they also hear it when that part is played
    // directly.
    Subject<>& OnEndStateSetEvent() override { return showAnim->OnEndStateSetEvent(); }
    Subject<>& OnBeginStateSetEvent() override { return hideAnim->OnBeginStateSetEvent(); }
    bool IsAnimationRunning() const override {
        return showAnim->IsAnimationRunning() || hideAnim->IsAnimationRunning();
    }
    bool IsInBeginState() const override { return hideAnim->IsInBeginState(); }
    bool IsInEndState() const override { return showAnim->IsInEndState(); }

    void SetEndState(float delay) override { showAnim->SetEndState(delay); }
    void SetBeginState(float delay) override { hideAnim->SetBeginState(delay); }
    void SetBeginStateImmediately() override { hideAnim->SetBeginStateImmediately(); }
    void SetEndStateImmediately() override { showAnim->SetEndStateImmediately(); }

    FIELDS(showAnim, hideAnim)

private:
    Link<MBTweenAnimationAbstract> showAnim, hideAnim;
};

}  // namespace MBTweens
