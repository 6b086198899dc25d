#include "services/tracking/trackers/UaTracker.h"

#include "services/tracking/TrackingData.h"
#include "services/tracking/TrackingSystem.h"
#include "services/tracking/names/EventId.h"

using Tracking::UaEventId;

void UaTracker::Send(std::string_view eventName) { _trackingSystem.TrackUAEvent(UaEventId::Token(eventName)); }

void UaTracker::SendAmount(std::string_view eventName, int amount) {
    _trackingSystem.TrackUAEvent(UaEventId::Token(eventName), {{"amount", amount}});
}

void UaTracker::TrackTutorialLaunch() { Send(UaEventId::TutorialLaunch); }
void UaTracker::TrackPreLevelBoosterSelected() { Send(UaEventId::PreLevelBoosterSelected); }

void UaTracker::TrackLevelStart() {
    SendAmount(UaEventId::MatchesPlayed, _trackingSystem.TrackingData()._userData.TotalAttempts());
}

void UaTracker::TrackLevelWon(int level) {
    constexpr std::string_view kWon[] = {UaEventId::WonLevel1, UaEventId::WonLevel2, UaEventId::WonLevel3};
    if (level >= 1 && level <= int(std::size(kWon))) Send(kWon[level - 1]);
}

void UaTracker::TrackRvWatched(RvType type) {
    if (type != RvType::GetLive && type != RvType::GetEGP) return;
    SendAmount(UaEventId::RvLife,
               _trackingSystem.TrackingData()._trackingStatusData.GEtTotalRvWatchedByType(int(type)));
}

void UaTracker::TrackEgpPurchased() {
    SendAmount(UaEventId::TotalEgps, _trackingSystem.TrackingData()._trackingStatusData.EgpsPurchased());
}

void UaTracker::TrackLivesRefill() {
    SendAmount(UaEventId::RefillLives, _trackingSystem.TrackingData()._trackingStatusData.TotalLivesRefill());
}
