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
    return _data._expirationTime - GameTime::CurrentGameTimeTimestamp();
}

void AchievementOfferData::KeepExpirationDate() {
    if (!OfferUnlocked()) return;
    const std::int64_t now = GameTime::CurrentGameTimeTimestamp();
    if (!HasExpirationDate()) _data.SetExpirationTime(now + _expirationTime);
    std::int64_t start = _data._expirationTime - _expirationTime;
    if (GameTime::FollowClock(now, start, _data._expirationTime, _data._setBack)) _data.SetDirty();
}

bool AchievementOfferData::Expired() const { return GameTime::HasPassed(_data._expirationTime); }

// --- what the player has seen

bool AchievementOfferData::IsInLastHalfHour() const {
    constexpr int kHalfHour = 1800;
    return GetRemainingTime() <= kHalfHour;
}

bool AchievementOfferData::IsNews() {
    return OfferUnlocked() && (ShowBadgeIfNeeded() || (IsInLastHalfHour() && ShowBadgeIf30min()));
}
