#pragma once
#include "ui/screens/UiScreen.h"

// Stands directly under the screen that asked for it and keeps the touches from everything behind.
class UiScreenBackground : public UiScreen {
public:
    bool IsUsedByAnyScreen() const { return _screenCounter > 0; }
    void IncreaseScreenUsage() { ++_screenCounter; }
    void DecreaseScreenUsage() { --_screenCounter; }

    FIELDS_OF(UiScreen)

private:
    int _screenCounter = 0;
};

// The background that several screens share, and how it comes with the first of them and goes with the last.
class UIBackgroundEntry {
public:
    UiScreenBackground& UiBackground() const { return *_uiBackground; }
    const UiScreen::Transitions& Transitions() const { return _transitions; }

    FIELDS(_uiBackground, _transitions)

private:
    Link<UiScreenBackground> _uiBackground;
    UiScreen::Transitions _transitions;
};
