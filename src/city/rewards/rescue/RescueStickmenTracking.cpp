/*
 * Turns what happens in the rescue and with its rewards into tracking events. Every event starts
 * from the status parameters of GameTrackingSystem; those about a reward add its chest type, type,
 * amount and position. The public methods choose the event name and leave the sending to
 * TrackStatus or TrackReward.
 */
#include "city/rewards/rescue/RescueStickmenTracking.h"

#include "core/services/ServiceLocator.h"
#include "services/tracking/GameTrackingSystem.h"

// Looked up once and then used without a null check, so the service must exist before this object
// and outlive it.
RescueStickmenTracking::RescueStickmenTracking()
    : _gameTrackingSystem(ServiceLocator::GetService<GameTrackingSystem>()) {}

// One rescue sends two events, in this order.
void RescueStickmenTracking::TrackRescued() {
    TrackStatus("RescueStickMen");
    TrackStatus("MetaRewardsUnlocked");
}

void RescueStickmenTracking::TrackCreated(ChestType chestType, const RewardDefinition& reward,
                                          const Vec3Int& position) {
    TrackReward("MetaRewardsCreated", chestType, reward, position);
}

void RescueStickmenTracking::TrackClaimed(ChestType chestType, const RewardDefinition& reward,
                                          const Vec3Int& position) {
    TrackReward("MetaRewardsOneClaimed", chestType, reward, position);
}

void RescueStickmenTracking::TrackPredefinedFinished() { TrackStatus("MetaRewardsPredefinedFinished"); }

void RescueStickmenTracking::TrackReward(std::string_view eventName, ChestType chestType,
                                         const RewardDefinition& reward, const Vec3Int& position) {
    EventProperties parameters = _gameTrackingSystem->GetStatusParams();
    parameters["MetaRewardInfoChestType"] = EnumText(chestType);
    parameters["MetaRewardInfoType"] = EnumText(reward.Type);
    parameters["MetaRewardInfoAmount"] = std::to_string(reward.Amount);
    // The height is left out: the cell (4, 0, 7) is reported as "4-7".
    parameters["MetaRewardInfoPosition"] = fmt::format("{}-{}", position.x, position.z);
    _gameTrackingSystem->TrackEvent(eventName, std::move(parameters));
}

void RescueStickmenTracking::TrackStatus(std::string_view eventName) {
    _gameTrackingSystem->TrackEvent(eventName, _gameTrackingSystem->GetStatusParams());
}
