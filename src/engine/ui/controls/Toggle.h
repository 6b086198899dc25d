#pragma once
#include "engine/ui/controls/Control.h"

// A switch, a tick box or a tab: on or off, each with its own look.
class Toggle final : public Control {
public:
    bool IsOn() const { return _isOn; }
    void SetOn(bool isOn);
    void SetOnSilently(bool isOn) { _isOn = isOn; }
    Subject<bool>& Changed() { return _changed; }

    void Arrange() override;
    void OnClick() override;

    FIELDS_OF(Control, (_isOn, "isOn"), (_staysOn, "staysOn"), (_whenOn, "whenOn"), (_whenOff, "whenOff"),
              (_knob, "knob"))

private:
    bool _isOn = false;
    bool _staysOn = false;                // a finger can't switch it off: tabs
    Link<SceneObject> _whenOn, _whenOff;  // shown in that state
    Link<RectTransform> _knob;            // stands left when off, right when on
    float _shown = -1;
    Subject<bool> _changed;
};
