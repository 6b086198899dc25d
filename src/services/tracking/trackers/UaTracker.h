#pragma once
#include "services/ads/AdTypes.h"

class TrackingData;
namespace Corvex {
class TrackingSystem;
}

// The few events that the user-acquisition service is told of.
class UaTracker {
public:
    explicit UaTracker(Corvex::TrackingSystem& trackingSystem) : _trackingSystem(trackingSystem) {}

    void TrackTutorialLaunch();
    void TrackLevelStart();
    void TrackLevelWon(int level);
    void TrackRvWatched(RvType type);
    void TrackEgpPurchased();
    void TrackLivesRefill();
    void TrackPreLevelBoosterSelected();

private:
    void Send(std::string_view eventName);
    void SendAmount(std::string_view eventName, int amount);

    Corvex::TrackingSystem& _trackingSystem;
};
