#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"
#include "features/season/piggy_bank/PiggyBankFeature.h"

class Animator;

// The pig itself: appears and leaves, takes coins with pleasure, trembles when it is full.
class PiggyBankPigAnimator : public Component {
public:
    using PiggyBankState = PiggyBankFeature::PiggyBankState;

    void ShowPig(bool show, PiggyBankState state);
    void PlayIdle() { Play("idle"); }
    void PlayEmptyIdle() { Play("empty_idle"); }
    void PlayRV(bool goingToBeFull) { Play(goingToBeFull ? "rv_tofull" : "rv"); }  // a video's coins
    void PlayFull() { Play("star_full"); }                                         // a star's coins find no room
    void PlayAddCoins() { Play("star_add"); }
    void PlayFillCoins() { Play("star_add_full"); }  // with these it is full
    void HidePigObjects();

    void SetRVAction(std::function<void()> action) { _onRV = std::move(action); }  // when a video's coins fall in

    FIELDS(_pigAnimator, _deactivateObjs)
    METHODS(DoRVAction)

private:
    void Play(std::string_view trigger);
    void DoRVAction();

    Link<Animator> _pigAnimator;
    std::vector<Link<SceneObject>> _deactivateObjs;  // that go when the next star's pig takes over
    std::function<void()> _onRV;
};
