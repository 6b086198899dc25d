/*
 * Turns what happens in a season into analytics events. Most methods only choose an event id and
 * its own parameters and leave the rest to Send, which adds the player's status and the season's
 * identity. Unlocking the season is also reported to two more channels, and earned stars take the
 * path for item transactions instead.
 */
#include "features/season/reports/SeasonPassTracking.h"

#include "core/services/ServiceLocator.h"
#include "economy/currencies/TransactionInfo.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "services/tracking/GameTrackingSystem.h"
#include "services/tracking/TrackingSystem.h"
#include "services/tracking/names/EventId.h"
#include "services/tracking/names/ParamId.h"
#include "services/tracking/names/TransactionItem.h"

using Tracking::EventId;
using Tracking::ParamId;

namespace {
// These words are the values analytics receives, so changing them splits the data from what was
// sent before.
std::string_view TrackName(bool free) { return free ? "Free" : "Premium"; }
}  // namespace

// The tracking service is looked up once and used without a null check, so it has to be registered
// before this object is made.
SeasonPassTracking::SeasonPassTracking(SeasonPassSystem& system)
    : _seasonPassSystem(system), _gameTrackingSystem(ServiceLocator::GetService<GameTrackingSystem>()) {}

void SeasonPassTracking::Send(std::string_view eventName, const json::object& more) {
    EventProperties parameters = _gameTrackingSystem->GetStatusParams();
    parameters[ParamId::SeasonPassId] = _seasonPassSystem.Data().SeasonPassIndex();
    parameters[ParamId::SeasonPassEventName] = _seasonPassSystem.Data().SeasonPassName();
    // Added last and overwriting, so an event's own parameter wins over a status or season value
    // with the same key.
    for (const auto& [key, value] : more) parameters.insert_or_assign(key, value);
    _gameTrackingSystem->TrackEvent(eventName, std::move(parameters));
}

void SeasonPassTracking::TrackSeasonUnlocked() {
    Send(EventId::SeasonUnlocked);
    Corvex::TrackingSystem& tracking = _gameTrackingSystem->TrackingSystem();
    tracking.TrackUAEvent(Tracking::UaEventId::Token(Tracking::UaEventId::SeasonUnlocked));
    tracking.TrackFirebaseEvent(Tracking::FirebaseEventId::SeasonUnlocked);
}

// Call it after the new tier has been counted, since the id is read from the data and not passed
// in. PreSeasonPass is true while the pass isn't available yet.
void SeasonPassTracking::TrackSeasonMilestoneUnlocked() {
    Send(EventId::SeasonMilestoneUnlocked,
         {{ParamId::SeasonMilestoneID, fmt::to_string(_seasonPassSystem.Data().RewardsMilestoneCount())},
          {ParamId::PreSeasonPass, !_seasonPassSystem.IsSeasonPassAvailable()}});
}

void SeasonPassTracking::TrackSeasonMilestoneClaimed(int milestoneId, bool free) {
    Send(EventId::SeasonMilestoneClaimed,
         {{ParamId::SeasonMilestoneID, milestoneId}, {ParamId::SeasonMilestoneFree, TrackName(free)}});
}

void SeasonPassTracking::TrackSeasonSafeClaimed(int coins, bool free) {
    Send(EventId::SeasonSafeClaimed,
         {{ParamId::SeasonCoinsAmount, coins}, {ParamId::SeasonMilestoneFree, TrackName(free)}});
}

void SeasonPassTracking::TrackRewardLeftoversClaimed(int milestoneId) {
    Send(EventId::SeasonLeftoversClaimed, {{ParamId::SeasonMilestoneID, milestoneId}});
}

void SeasonPassTracking::TrackSeasonPurchased(const std::string& productName) {
    // The search is case-sensitive and matches anywhere in the name: "SeasonLastCall1" counts as
    // the final offer, "Season1" as a normal purchase.
    const bool isLastCall = productName.find("LastCall") != std::string::npos;
    Send(isLastCall ? EventId::SeasonFinalOfferPurchased : EventId::SeasonPurchased,
         {{ParamId::SeasonMilestoneID, fmt::to_string(_seasonPassSystem.Data().RewardsMilestoneCount())}});
}

// Bypasses Send, so the season's id and name aren't added here. Stars are booked as incoming soft
// currency, with the amount earned and the new total.
void SeasonPassTracking::TrackStarsEarned(int stars, int totalStars, const TransactionInfo& transactionInfo) {
    _gameTrackingSystem->OnItemTransaction(transactionInfo.GetItemTransactionParameters(
        Tracking::TransactionItem::stars, ItemType::soft_currency, TransactionType::In, stars, totalStars));
}
