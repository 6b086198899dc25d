#pragma once
#include "engine/ui/controls/Control.h"

// Does something when it is clicked: tells its listeners, and calls the method that its template names.
class Button final : public Control {
public:
    // For as long as the button lives; or through Clicked(), for as long as the subscription is held.
    template <class F>
    void AddListener(F listener) {
        _clicked->Subscribe(std::move(listener)).Forget();
    }
    void RemoveAllListeners() { _clicked.emplace(); }
    Subject<>& Clicked() { return *_clicked; }

    void Click();  // by code; does nothing while it isn't interactable

    void Surround(Surroundings& surroundings) override;
    void OnPress(const Touch&) override { _isPressed = true; }
    void OnRelease(const Touch&) override { _isPressed = false; }
    void OnClick() override { Click(); }

    FIELDS_OF(Control, (_target, "target"), (_method, "method"), (_argument, "argument"), (_squashes, "squashes"))
    METHODS(Click)

protected:
    void OnDisable() override;

private:
    void CallMethod();

    Link<SceneObject> _target;  // with a component that has the method
    std::string _method, _argument;
    bool _squashes = true;

    std::optional<Subject<>> _clicked{std::in_place};
    bool _isPressed = false;
    float _depth = 0;  // how far it is pressed in, 0 to 1
};
