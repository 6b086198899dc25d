#include "features/events/achievement_offer/AchievementOfferData.h"

#include "core/time/GameTime.h"

void AchievementOfferData::AchievementOfferPartialData::InternalReset() {
    SetNeedsToShowOnBoarding(true);
    SetShowBadgeIfNeeded(true);
    SetExpirationTime(kNoExpiration);
    SetTickets(0);
    SetTicketsToGive(0);
}

void AchievementOfferData::SetSettings(int maxTickets, int expirationTime) {
    _maxTickets = maxTickets;
    _expirationTime = expirationTime;
}

// --- tickets

void AchievementOfferData::GiveTickets() {
    _data.SetTickets(Tickets() + TicketsToGive());
    _data.SetTicketsToGive(0);
    KeepExpirationDate();
}

// --- the offer

bool AchievementOfferData::OfferUnlocked() {
    const bool isUnlocked = Tickets() >= MaxTickets();
    _isOfferUnlocked.Set(isUnlocked);
    return isUnlocked;
}

std::int64_t AchievementOfferData::GetRemainingTime() const {
    return _data._offer.end - GameTime::CurrentGameTimeTimestamp();
}

void AchievementOfferData::KeepExpirationDate() {
    if (!OfferUnlocked()) return;
    if (!HasExpirationDate()) _data.SetExpirationTime(GameTime::CurrentGameTimeTimestamp() + _expirationTime);
    if (_data._offer.FollowClock(_expirationTime)) _data.SetDirty();
}

bool AchievementOfferData::Expired() const { return GameTime::HasPassed(_data._offer.end); }

// --- what the player has seen

bool AchievementOfferData::IsInLastHalfHour() const {
    constexpr int kHalfHour = 1800;
    return GetRemainingTime() <= kHalfHour;
}

bool AchievementOfferData::IsNews() {
    return OfferUnlocked() && (ShowBadgeIfNeeded() || (IsInLastHalfHour() && ShowBadgeIf30min()));
}
