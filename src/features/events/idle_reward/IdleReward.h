#pragma once
#include "city/people/UIOverlay.h"
#include "engine/tasks/Routine.h"

class Animator;
class IdleRewardFeature;
class Label;
class UiButton;
namespace UiPackage {
class RvButton;
}

// Hangs over the town hall: coins to be taken, or the time until there are some.
class IdleReward : public UIOverlay {
public:
    void Init(IdleRewardFeature& feature);
    void StandOver(const Vec3& place) { _place = place; }
    void UpdateVisibility(bool visible) { Owner().SetActive(visible); }

    FIELDS_OF(UIOverlay, _timerLabels, _readyRoot, _cooldownRoot, _cooldownRootRV, _coinButton, _rvButton, _coinIcon,
              _animator, _tutorialArrow)

protected:
    void OnEnable() override;
    void OnDisable() override { _timer.Stop(); }
    void LateUpdate() override;

private:
    void SetAvailable(bool available);
    void CheckAvailability();
    Routine UpdateTimer();
    void ShowTime();
    void OnCoinsClicked();
    void OnCoinsAnimationFinished();
    void OnRvWatched();
    void OnRVCancelled();

    std::vector<Link<Label>> _timerLabels;
    Link<SceneObject> _readyRoot, _cooldownRoot, _cooldownRootRV;
    Link<UiButton> _coinButton;
    Link<UiPackage::RvButton> _rvButton;
    Link<SceneObject> _coinIcon;  // from where the coins fly
    Link<::Animator> _animator;
    Link<SceneObject> _tutorialArrow;

    IdleRewardFeature* _idleRewardFeature = nullptr;
    Vec3 _place{0};
    Routine _timer;
    bool _isReadyTold = false;  // once for all coins, however often they come back in sight
};
