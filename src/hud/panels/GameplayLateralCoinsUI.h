#pragma once
#include "engine/animation/Animator.h"

class Label;

// The player's coins at the side of the board; it slides in while coins are earned there.
class GameplayLateralCoinsUI : public Component {
public:
    void Init(const Reactive<int>& coins);
    void Show();
    void Hide();
    void Deinit() { _disposable.End(); }

    Vec3 CoinsPosition() const { return _coinsTarget->Position(); }  // of its coin once it has slid in

    FIELDS(_coinsText, _animator, _coinsTarget)

private:
    Link<Label> _coinsText;
    Link<Animator> _animator;
    Link<SceneObject> _coinsTarget;
    const Reactive<int>* _coins = nullptr;
    Subscription _disposable;
};
