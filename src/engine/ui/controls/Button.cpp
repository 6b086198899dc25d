/*
 * Runs a click through the listeners and then the named method of the target, and eases the
 * pressed look in and out. Touches only set _isPressed; Surround turns that into a depth, and the
 * depth into a tint and a squash for the button and all below it.
 */
#include "engine/ui/controls/Button.h"

REGISTER_COMPONENT(Button);

namespace {
constexpr float kPressTime = 0.07f, kSquash = 0.05f, kDarkening = 0.08f;
}

void Button::Click() {
    if (!interactable) return;
    // A listener may destroy the button, so its members are read again only if this reference
    // still holds.
    const Ref<Button> self = this;
    _clicked->Emit();
    if (self && !_method.empty()) CallMethod();
}

void Button::CallMethod() {
    // The first component that has the method gets the argument as text and as a number; text that
    // is no number gives 0.
    for (Component* component : _target->Components())
        if (const auto* method = ComponentTypes::FindMethod(*component, _method))
            return (*method)(*component, {_argument, std::atof(_argument.c_str())});
    Log::Error(Owner().Path() + " calls " + _method + ", which its target doesn't have");
}

void Button::OnDisable() {
    _isPressed = false;
    // Surround doesn't run while disabled, so a button left pressed in would come back that way.
    _depth = 0;
}

// Only how it is drawn: its object's own scale belongs to animations.
void Button::Surround(Surroundings& surroundings) {
    _depth = MoveTowards(_depth, _isPressed && interactable ? 1 : 0, Clock::UnscaledDelta() / kPressTime);
    if (_depth == 0 || !_squashes) return;
    const float dark = 1 - kDarkening * _depth;
    surroundings.tint = surroundings.tint * Color{dark, dark, dark, 1};

    const Rect rect = Area().GetRect();
    const Mat4 center = glm::translate(Owner().LocalToWorld(), Vec3(rect.Center(), 0));
    // Read from the right: into the rectangle's centre, shrink, and back to the world. At depth
    // 0.5 the scale is 0.975 and the tint 0.96.
    const Mat4 squash =
        center * glm::scale(Mat4(1), Vec3(1 - kSquash * _depth, 1 - kSquash * _depth, 1)) * glm::inverse(center);
    surroundings.squash = surroundings.squash ? *surroundings.squash * squash : squash;
}
