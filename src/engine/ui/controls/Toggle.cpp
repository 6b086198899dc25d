/*
 * Switches a state on click, tells listeners of real changes, and lets Arrange bring the looks and
 * the knob after it.
 */
#include "engine/ui/controls/Toggle.h"

REGISTER_COMPONENT(Toggle);

namespace {
constexpr float kKnobTime = 0.12f;
}

void Toggle::SetOn(bool isOn) {
    if (isOn == _isOn) return;
    _isOn = isOn;
    _changed.Emit(isOn);
}

void Toggle::OnClick() {
    if (!_isOn || !_staysOn) SetOn(!_isOn);
}

void Toggle::Arrange() {
    const float wanted = _isOn ? 1 : 0;
    _shown = _shown < 0 || !IsLive() ? wanted : MoveTowards(_shown, wanted, Clock::UnscaledDelta() / kKnobTime);
    if (_whenOn) _whenOn->SetActive(_isOn);
    if (_whenOff) _whenOff->SetActive(!_isOn);
    // The pivot moves with the anchors, so the knob's edge, not its middle, meets either end.
    if (_knob) _knob->anchorMin.x = _knob->anchorMax.x = _knob->pivot.x = _shown;
}
