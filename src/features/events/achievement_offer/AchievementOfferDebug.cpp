#include "features/events/achievement_offer/AchievementOfferDebug.h"

#include "debug/panel/DebugPanelFeature.h"
#include "features/events/achievement_offer/AchievementOfferData.h"
#include "features/events/achievement_offer/AchievementOfferFeature.h"

namespace DebugPanels {

class DebugPanelAchievementOfferFeature : public DebugPanelFeature {
public:
    DebugPanelAchievementOfferFeature(AchievementOfferFeature& feature, AchievementOfferDebug debug)
        : DebugPanelFeature(feature), _debug(std::move(debug)) {
        Category("Achievement offer");
        EnabledToggle();
        Button("AddTicket", [this] { _debug.AddTicket(); });
        Button("PassHour", [this] { _debug.PassHours(1); });
        Button("PassMinute", [this] { _debug.PassMinutes(1); });
        Button("GoToEnd", [this] { _debug.GoToEnd(); });
    }

private:
    AchievementOfferDebug _debug;
};

AchievementOfferDebug::AchievementOfferDebug(AchievementOfferFeature& feature, Callback onTicketAdded,
                                             Callback onTimeUpdated)
    : FeatureDebug(feature),
      _achievementOfferFeature(feature),
      _onTicketAdded(std::move(onTicketAdded)),
      _onTimeUpdated(std::move(onTimeUpdated)) {}

std::shared_ptr<const OptionContainer> AchievementOfferDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelAchievementOfferFeature>(_achievementOfferFeature, *this);
}

void AchievementOfferDebug::AddTicket() {
    AchievementOfferData& data = _achievementOfferFeature.Data();
    data.SetTicketsToGive(data.TicketsToGive() + 1);
    _onTicketAdded();
}

void AchievementOfferDebug::UpdateExpirationDate(std::int64_t seconds) {
    _achievementOfferFeature.Data().UpdateExpirationDate(seconds);
    _onTimeUpdated();
}

void AchievementOfferDebug::GoToEnd() {
    constexpr int kLeft = 10;
    UpdateExpirationDate(kLeft - _achievementOfferFeature.Data().GetRemainingTime());
}

}  // namespace DebugPanels
