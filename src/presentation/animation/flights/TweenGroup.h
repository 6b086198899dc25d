#pragma once
#include "engine/animation/tweens/TweenAnimation.h"

// Plays several authored animations together: panels that come and go.
class TweenGroup : public Component {
public:
    void PlayForward();
    void PlayBackward();
    void RewindToBegin();
    void RewindToEnd();

    void GetFromHierarchy();  // all on this object and below it
    void AddTween(TweenAnimation& tween);
    void RemoveTween(TweenAnimation& tween);

    FIELDS(tweens)

private:
    std::vector<Link<TweenAnimation>> tweens;
};
