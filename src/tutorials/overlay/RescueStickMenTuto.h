#pragma once
#include "ui/screens/UiScreen.h"

class UiButton;

// Tells the player once that people in the city wait to be rescued. Whoever shows it closes it.
class RescueStickMenTuto : public UiScreen {
public:
    void Init(std::function<void()> closePopup);

    FIELDS_OF(UiScreen, _closeButton)

private:
    void OnClosePopup() const;

    Link<UiButton> _closeButton;
    std::function<void()> _closePopup;
};
