#pragma once
#include "engine/ui/controls/Control.h"

// A value between two ends, shown by a fill and a handle. Without a finger's use it is a progress bar.
class Slider final : public Control {
public:
    float least = 0, most = 1;
    bool wholeNumbers = false;
    float fillTime = 0;  // seconds that the picture takes from one end to the other to follow the value

    float Value() const { return _value; }
    void SetValue(float value);
    void SetValueSilently(float value);
    void ShowNow() { _shown = Share(); }
    Subject<float>& Changed() { return _changed; }

    void Arrange() override;
    bool TakesTouches() const override { return interactable; }
    void OnPress(const Touch& touch) override { Follow(touch); }
    bool WantsDrag(const Vec2& movement) const override { return true; }
    void OnDrag(const Touch& touch) override { Follow(touch); }

    FIELDS_OF(Control, least, most, wholeNumbers, fillTime, (_value, "value"), (_fill, "fill"), (_handle, "handle"),
              (_isVertical, "isVertical"))

private:
    float Share() const { return InverseLerp(least, most, _value); }
    void Follow(const Touch& touch);

    float _value = 0;
    Link<RectTransform> _fill, _handle;  // stretched, or moved, along this one's rectangle
    bool _isVertical = false;
    float _shown = -1;
    Subject<float> _changed;
};
