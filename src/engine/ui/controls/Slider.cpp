/*
 * Keeps a value between two ends and lets the fill and handle follow it. Touches go through Follow
 * to SetValue, while Arrange moves the shown share towards the value.
 */
#include "engine/ui/controls/Slider.h"

#include "engine/ui/Interface.h"

REGISTER_COMPONENT(Slider);

void Slider::SetValueSilently(float value) {
    // The ends may stand in either order, which std::clamp alone wouldn't allow.
    value = std::clamp(value, std::min(least, most), std::max(least, most));
    _value = wholeNumbers ? std::round(value) : value;
}

void Slider::SetValue(float value) {
    const float before = _value;
    SetValueSilently(value);
    // Compared after clamping and rounding, so a drag within one whole number tells nobody.
    if (_value != before) _changed.Emit(_value);
}

void Slider::Follow(const Touch& touch) {
    const Rect rect = Area().GetRect();
    const Vec2 share = (Interface::ScreenToPoint(touch.position, Area()) - Vec2(rect.x, rect.y)) / rect.Size();
    SetValue(Lerp(least, most, _isVertical ? share.y : share.x));
    ShowNow();
}

void Slider::Arrange() {
    // A negative _shown means that nothing was shown yet, so the first picture doesn't run up from
    // 0.
    const bool isAtOnce = _shown < 0 || fillTime <= 0 || !IsLive();
    _shown = isAtOnce ? Share() : MoveTowards(_shown, Share(), Clock::Delta() / fillTime);
    const int axis = _isVertical ? 1 : 0;
    if (_fill) _fill->anchorMax[axis] = _shown;
    // Moving both anchors together shifts the handle without stretching it.
    if (_handle) _handle->anchorMin[axis] = _handle->anchorMax[axis] = _shown;
}
