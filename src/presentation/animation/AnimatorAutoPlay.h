#pragma once
#include "engine/animation/Animator.h"

// Sets an animation going when its object starts; with a random delay many of a kind don't move in step.
class AnimatorAutoPlay : public Component {
public:
    static constexpr AnimatorName CycleOffsetRandom = "CycleOffsetRandom";

    void PlayAutoAnim();
    void PlayAutoAnimOffset(float offset);
    void PlayAutoAnimFromBuilding(float offset);  // in step with the whole building, unless it has its own start
    std::vector<std::string> ListParameters() const;

    FIELDS(trigger, randomDelay, onStart)

protected:
    void Start() override;

private:
    std::string trigger;  // none if empty
    bool randomDelay = false, onStart = true;
};
