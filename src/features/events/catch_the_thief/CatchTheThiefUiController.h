#pragma once
#include <functional>

#include "engine/base/Ref.h"
#include "engine/streams/Subscription.h"

// Shows the thief's two screens over the main screen, and gives it its panels back.
class CatchTheThiefUiController : public Object {
public:
    using Callback = std::function<void()>;

    explicit CatchTheThiefUiController(Callback onBoardingCloseCallback)
        : _onBoardingCloseCallback(std::move(onBoardingCloseCallback)) {}

    void ShowOnBoardingScreen(Callback closeCallback);
    void ShowThiefCaughtScreen(int coins, int multiplier, const Callback& fineCallback, const Callback& arrestCallback);
    void CloseAll();  // at once

private:
    void CloseOnBoardingScreen();
    void FlyCoins(int coins, const Vec3& from);
    void CloseThiefCaughtScreen();

    Callback _onBoardingCloseCallback;  // called each time, before that of whoever asked for the screen
    Subscription _onBoardingGone, _caughtGone;
};
