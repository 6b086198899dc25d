/*
 * Keeps the last purchase as JSON text under one preferences key and tells how recent it is.
 * AddPurchase writes the id and the game time; LastPurchase reads them back, and IsPayerBonusApply
 * compares that date with the present game time. Text that can't be read counts as no purchase.
 */
#include "economy/shop/purchases/PurchaseHistory.h"

#include <cstdio>

#include "core/time/GameTime.h"
#include "engine/assets/Preferences.h"
#include "engine/data/FieldTable.h"

namespace {
constexpr std::string_view kLastPurchaseKey = "LastPurchaseKey";

struct SavedPurchase {
    std::string productId, date;
    FIELDS(productId, date)
};

// "2024-01-31T22:05:09Z". What stands behind the seconds doesn't count.
std::string ToText(const DateTime& time) {
    return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}Z", time.Year(), time.Month(), time.Day(), time.Hour(),
                       time.Minute(), time.Second());
}

std::optional<DateTime> DateFromText(const std::string& text) {
    int year, month, day, hour, minute, second;
    const int read = std::sscanf(text.c_str(), "%4d-%2d-%2dT%2d:%2d:%2d", &year, &month, &day, &hour, &minute, &second);
    // All six numbers must be there, and the day must exist: 2024-02-29 passes, 2023-02-29
    // doesn't.
    if (read != 6 || !(std::chrono::year(year) / month / day).ok()) return std::nullopt;
    return DateTime(year, month, day, hour, minute, second);
}
}  // namespace

std::optional<PurchaseHistory::Purchase> PurchaseHistory::LastPurchase() {
    const std::string text = Preferences::GetText(kLastPurchaseKey);
    if (text.empty()) return std::nullopt;
    SavedPurchase saved;
    const auto json = ParseJson(text);
    // Broken JSON, or JSON that is no object, leaves the date empty, so it ends in the same log
    // line and empty result as a bad date.
    if (json && json->is_object()) ReadFields(saved, *json);
    const auto date = DateFromText(saved.date);
    if (!date) {
        Log::Info("The last purchase can't be read: " + text);
        return std::nullopt;
    }
    return Purchase{saved.productId, *date};
}

void PurchaseHistory::AddPurchase(const std::string& productId) {
    const SavedPurchase purchase{productId, ToText(GameTime::CurrentGameTime())};
    // Overwrites the previous purchase, as there is a single key.
    Preferences::SetText(kLastPurchaseKey, ToText(WriteFields(purchase)));
}

bool PurchaseHistory::IsPayerBonusApply(int hours) {
    // Below 0 the preferences aren't even read.
    const auto purchase = hours >= 0 ? LastPurchase() : std::nullopt;
    if (!purchase || hours == 0) return purchase.has_value();
    const std::int64_t unit = DEBUG_BUILD ? 60 : 3600;
    const std::int64_t since = (GameTime::CurrentGameTime() - purchase->date).WholeSeconds();
    // The limit itself counts: for 24 hours it is 24 * 3600 = 86400 seconds, so 86400 passes and
    // 86401 doesn't. In debug builds it is 24 * 60 = 1440. The absolute value puts the same limit
    // on a purchase that seems to lie in the future.
    return std::abs(since) <= hours * unit;  // below 0: the clock was set back
}
