#pragma once
#include <functional>

#include "debug/FeatureDebug.h"

class AchievementOfferFeature;

namespace DebugPanels {

// Lets testers have golden tickets, and pass the time of the offer.
class AchievementOfferDebug : public FeatureDebug {
public:
    using Callback = std::function<void()>;

    AchievementOfferDebug(AchievementOfferFeature& feature, Callback onTicketAdded, Callback onTimeUpdated);
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;

    void AddTicket();
    void UpdateExpirationDate(std::int64_t seconds);
    void GoToEnd();  // almost
    void PassHours(int hours) { PassMinutes(60 * hours); }
    void PassMinutes(int minutes) { UpdateExpirationDate(-60 * minutes); }

private:
    AchievementOfferFeature& _achievementOfferFeature;
    Callback _onTicketAdded, _onTimeUpdated;
};

}  // namespace DebugPanels
