#pragma once
#include <memory>
#include <vector>

#include "economy/rewards/flights/FlyingToTargetUIElement.h"

class Sprite;

// Sends an amount that the player earned to its counter, as a swarm of small icons that share it.
class EarnedFlights {
public:
    struct Way {
        const FlyingToTargetUIElement& icon;  // to be copied
        RectTransform& target;
        Vec2 from{0};      // on the screen
        float spread = 0;  // how far about that point they start
        int mostIcons = 1;
        float flyTime = 0, delayBetween = 0;
        Sprite* sprite = nullptr;  // in place of the icon's own
    };

    // Tells of each arrival, and once when the last of these is there.
    void Send(int amount, const Way& way, std::function<void()> onEach, std::function<void()> onAll);
    int AmountInFlight() const;

    // Those in the air are gone; who waits for them hears it now.
    void End();

private:
    struct Swarm {
        int left = 0;
        std::function<void()> onEach, onAll;
    };
    struct Icon {
        Ref<FlyingToTargetUIElement> element;
        std::shared_ptr<Swarm> swarm;
    };
    FlyingToTargetUIElement& MakeIcon(int amount, const Way& way) const;
    void Arrive(const FlyingToTargetUIElement& element);

    std::vector<Icon> _icons;
};
