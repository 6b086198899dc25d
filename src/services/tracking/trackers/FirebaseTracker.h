#pragma once
#include <string>

namespace Corvex {
class TrackingSystem;
}

// The few events that Firebase is told of.
class FirebaseTracker {
public:
    explicit FirebaseTracker(Corvex::TrackingSystem& trackingSystem) : _trackingSystem(trackingSystem) {}

    void TrackTenGamesCompleted();
    void TrackCoinsSpent(int coins);
    void TrackPurchaseCompleted(const std::string& productId);
    void TrackPreLevelBoosterSelected();

private:
    Corvex::TrackingSystem& _trackingSystem;
};
