#pragma once
#include "ui/main_screen/MainScreenCommandQueue.h"

// What can wait until the player is idle on the main screen: it runs after the main queue, and again each time he comes
// back to it.
class IdleMainScreenCommandQueue : public MainScreenCommandQueue {
public:
    void SetMainScreen(MainScreen& mainScreen) override;
    void UnsetMainScreen() override;
    void MainCommandQueueFinishes();

    FIELDS()

private:
    void TryToExecuteCommandQueue(float delay);

    Subscription _mainScreenActivated;
    bool _isReady = false;  // the main queue has run once on this main screen
};
