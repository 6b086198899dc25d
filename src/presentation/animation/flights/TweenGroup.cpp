/*
 * Passes each command on to every tween in its list, one call after another.
 */
#include "presentation/animation/flights/TweenGroup.h"

REGISTER_COMPONENT(TweenGroup);

void TweenGroup::PlayForward() {
    for (const auto& tween : tweens) tween->PlayForward();
}
void TweenGroup::PlayBackward() {
    for (const auto& tween : tweens) tween->PlayBackward();
}
void TweenGroup::RewindToBegin() {
    for (const auto& tween : tweens) tween->Rewind();
}
void TweenGroup::RewindToEnd() {
    for (const auto& tween : tweens) tween->Complete();
}

void TweenGroup::GetFromHierarchy() {
    // The list is replaced, so tweens added from elsewhere are dropped.
    tweens.clear();
    for (TweenAnimation* tween : Owner().GetComponentsWithin<TweenAnimation>(SceneObject::Inactive)) AddTween(*tween);
}
void TweenGroup::AddTween(TweenAnimation& tween) {
    // A tween listed twice would get each command twice.
    if (std::ranges::find(tweens, &tween) == tweens.end()) tweens.emplace_back(tween);
}
void TweenGroup::RemoveTween(TweenAnimation& tween) { std::erase(tweens, &tween); }
