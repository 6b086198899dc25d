#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class Button;
class Label;

// A button of the game: clicks, tells the tracking, and doesn't take a nervous finger for two clicks.
class UiButton : public Component {
public:
    using ButtonListener = std::function<void()>;

    bool allowDoubleClick = false;

    ::Button& Button() const;  // beside it on the same object
    bool Interactable() const;
    void SetInteractable(bool interactable);

    void Init(ButtonListener buttonListener);
    void Init(ButtonListener buttonListener, std::string_view text);
    virtual void Deinit();
    void SetText(std::string_view text);  // a blank one changes nothing

    FIELDS(_textLbl, allowDoubleClick, _addTrackingEvent, _trackingId)

protected:
    virtual void OnInit() {}
    void OnEnable() override;
    void OnDisable() override;

private:
    void Subscribe();
    void ClickButton();
    void Track() const;

    Link<Label> _textLbl;
    bool _addTrackingEvent = false;
    std::string _trackingId;
    mutable Link<::Button> _button;
    ButtonListener _buttonAction;
    Subscription _buttonDisposable;
};
