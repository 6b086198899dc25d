#pragma once
#include "ui/screens/UiScreen.h"

class Button;

// A pop-up with a button that closes it.
class CloseButtonPopup : public UiScreen {
public:
    virtual void Init(std::function<void()> onRemoved) { _onRemoved = std::move(onRemoved); }

    FIELDS_OF(UiScreen, closeButton)

protected:
    void OnEnable() override;
    void OnDisable() override { _closeClicks.End(); }

private:
    void OnCloseButton();

    Link<Button> closeButton;
    std::function<void()> _onRemoved;
    Subscription _closeClicks;
};

// Tells that what the player wants needs the net.
class NoConnectionPopup : public CloseButtonPopup {
public:
    FIELDS_OF(CloseButtonPopup)
};
