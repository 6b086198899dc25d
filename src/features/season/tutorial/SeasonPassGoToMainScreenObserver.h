#pragma once
#include "tutorials/observers/TutorialActionObserver.h"

// The step is done as soon as the player is on the main screen.
class SeasonPassGoToMainScreenObserver : public TutorialActionObserver {
protected:
    void OnActionStarted() override;
};
