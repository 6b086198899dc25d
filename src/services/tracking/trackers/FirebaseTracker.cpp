#include "services/tracking/trackers/FirebaseTracker.h"

#include "services/tracking/TrackingSystem.h"
#include "services/tracking/names/EventId.h"

using Tracking::FirebaseEventId, Tracking::FirebaseParamId;

void FirebaseTracker::TrackTenGamesCompleted() {
    _trackingSystem.TrackFirebaseEvent(FirebaseEventId::TenGamesCompleted);
}

void FirebaseTracker::TrackCoinsSpent(int coins) {
    _trackingSystem.TrackFirebaseEvent(FirebaseEventId::SpendVirtualCurrency, {{FirebaseParamId::ParamCount, coins}});
}

void FirebaseTracker::TrackPurchaseCompleted(const std::string& productId) {
    _trackingSystem.TrackFirebaseEvent(FirebaseEventId::InAppPurchased, {{FirebaseParamId::ParamPackageID, productId}});
}

void FirebaseTracker::TrackPreLevelBoosterSelected() {
    _trackingSystem.TrackFirebaseEvent(FirebaseEventId::PreLevelBoosterSelected);
}
