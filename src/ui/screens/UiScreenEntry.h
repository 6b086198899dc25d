#pragma once
#include "ui/screens/UiScreen.h"

// One screen that UiSystem looks after: in its stack, or kept for the next time.
struct UiScreenEntry {
    std::string uiScreenName;  // of its template: its class, or the class that stands in for it
    bool ignoreTransitions = false;
    Ref<UiScreen> uiScreen;
    bool markedForRemove = false;
    std::function<void(UiScreen&)> activeCallback;

    std::function<void()> transitionsEndCallback;  // of who showed it, until it has come in once
    bool countsForBackground = false;              // it has raised the count of the black background
    bool isHiddenByOther = false;                  // a peek screen that is covered
    bool isClosing = false;

    void NotifyActive() const {
        if (activeCallback && uiScreen) activeCallback(*uiScreen);
    }
};
