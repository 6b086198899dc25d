#pragma once
#include "core/persistence/JsonComposedPersistentData.h"
#include "core/time/GivenTime.h"

// The player's golden tickets, and how long the offer that they unlocked still lasts. All times are game time.
class AchievementOfferData : public JsonComposedPersistentData {
public:
    static constexpr std::int64_t kNoExpiration = -1;

    AchievementOfferData() : JsonComposedPersistentData("achievement_offer_data") { AddData(_data); }

    void SetSettings(int maxTickets, int expirationTime);  // which aren't saved
    int MaxTickets() const { return _maxTickets; }         // that unlock the offer

    // --- tickets
    int Tickets() const { return _data._tickets; }
    std::string TicketsText() const { return fmt::format("{}/{}", Tickets(), MaxTickets()); }
    float TicketsShare() const { return float(Tickets()) / float(std::max(MaxTickets(), 1)); }
    int TicketsToGive() const { return _data._ticketsToGive; }  // on the next visit to the main screen
    void SetTicketsToGive(int tickets) { _data.SetTicketsToGive(tickets); }
    bool CanGiveTickets() { return TicketsToGive() != 0 && !OfferUnlocked(); }
    void GiveTickets();

    // --- the offer
    bool OfferUnlocked();
    const Reactive<bool>& IsOfferUnlocked() const { return _isOfferUnlocked; }  // as it was when somebody last looked
    std::int64_t GetRemainingTime() const;                                      // below 0 once it has passed
    bool Expired() const;
    bool HasExpirationDate() const { return _data._offer.end != kNoExpiration; }
    void KeepExpirationDate();  // an unlocked offer has one, which follows the clock
    void UpdateExpirationDate(std::int64_t seconds) { _data.SetExpirationTime(_data._offer.end + seconds); }

    // --- what the player has seen
    bool NeedsToShowOnBoarding() const { return _data._needsToShowOnBoarding; }
    void SetNeedsToShowOnBoarding(bool needs) { _data.SetNeedsToShowOnBoarding(needs); }
    bool ShowBadgeIfNeeded() const { return _data._showBadgeIfNeeded; }
    void SetShowBadgeIfNeeded(bool show) { _data.SetShowBadgeIfNeeded(show); }
    bool ShowBadgeIf30min() const { return _data._showBadgeIf30min; }  // once more in its last half hour
    void SetShowBadgeIf30min(bool show) { _data.SetShowBadgeIf30min(show); }
    bool IsInLastHalfHour() const;
    bool IsNews();  // it is unlocked, and the player hasn't looked at it

    FIELDS_OF(JsonComposedPersistentData, _data)

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    struct AchievementOfferPartialData : PersistentBaseData {
        void SetExpirationTime(std::int64_t time) { Change(_offer, {.end = time}); }
        void SetTickets(int tickets) { Change(_tickets, tickets); }
        void SetTicketsToGive(int tickets) { Change(_ticketsToGive, tickets); }
        void SetNeedsToShowOnBoarding(bool needs) { Change(_needsToShowOnBoarding, needs); }
        void SetShowBadgeIfNeeded(bool show) { Change(_showBadgeIfNeeded, show); }
        void SetShowBadgeIf30min(bool show) { Change(_showBadgeIf30min, show); }
        void InternalReset() override;

        GivenTime _offer{.end = kNoExpiration};
        int _tickets = 0, _ticketsToGive = 0;
        bool _needsToShowOnBoarding = true, _showBadgeIfNeeded = true, _showBadgeIf30min = true;
        FIELDS((_offer.end, "_expirationTime"), _tickets, _ticketsToGive, _needsToShowOnBoarding, _showBadgeIfNeeded,
               _showBadgeIf30min, (_offer.setBack, "_setBack"))
    };
    AchievementOfferPartialData _data;
    int _expirationTime = 0, _maxTickets = 0;  // the first in seconds
    Reactive<bool> _isOfferUnlocked;
};
