#pragma once
#include <functional>
#include <vector>

#include "engine/streams/Subscription.h"

class UiScreen;

// Offers the player to have no more ads between the screens, and lets the shop sell it.
class NoAdsScreenController {
public:
    // Told once the offer is over: declined, or bought. While it is open, further ones are told together with the
    // first.
    void ShowScreen(std::function<void()> noAdsClosed);

private:
    void OpenOffer();
    void OnBuyNoAdsBoosted();
    void FinishWith(UiScreen& screen);
    void Finish();

    std::vector<std::function<void()>> _noAdsClosed;
    bool _isOpen = false;
    Subscription _screenGone;
};
