#pragma once
#include <functional>

#include "engine/animation/Animator.h"

class Picture;

// One of the three stars of a won level; it fills with points, and shines once it is full.
class ClearScoreLevelWonScreenStar : public Component {
public:
    void Init(int index, std::function<void()> onStarFilled);
    void SetFill(float fill, float speed);  // so much of it a second
    void ForceFilled();                     // at once, and silently

    Vec3 Position() const { return Owner().Position(); }
    bool IsFill() const { return _desiredFill >= 1; }

    void DEBUG_Reset();

    FIELDS(_slider, _uiEffect, _animator)

protected:
    void Update() override;

private:
    static constexpr AnimatorName Filled = "filled", Bounce = "bounce";

    void Shine();

    Link<Picture> _slider;    // shows how full it is
    Link<Picture> _uiEffect;  // grey until it is full
    Link<Animator> _animator;
    float _fillSpeed = 1, _desiredFill = 0;
    int _internalIndex = 0;
    std::function<void()> _onStarFilled;
    bool _update = true;
};
