#include "features/season/piggy_bank/PiggyBankDebug.h"

#include "debug/panel/DebugPanelFeature.h"
#include "features/season/piggy_bank/PiggyBankData.h"
#include "features/season/piggy_bank/PiggyBankFeature.h"

namespace DebugPanels {

class DebugPanelFeaturePiggyBank : public DebugPanelFeature {
public:
    explicit DebugPanelFeaturePiggyBank(PiggyBankFeature& feature) : DebugPanelFeature(feature) {
        Category("PiggyBank");
        EnabledToggle();
        Value<int>(
            "PiggyCoins", [&feature] { return feature.Coins(); },
            [&feature](int coins) { PiggyBankFeatureDebug(feature).SetCoins(coins); });
        Value<int>(
            "CoinsToAddWithRV", [&feature] { return feature.RVCoinsToAdd(); },
            [&feature](int coins) { feature.SetRVCoinsToAdd(coins); });
        Value<std::int64_t>(
            "WaitNextSecs", [&feature] { return feature.RVWaitNextSecs(); },
            [&feature](std::int64_t seconds) { feature.SetRVWaitNextSecs(seconds); });
        Value<int>(
            "ReminderInterval", [&feature] { return feature.RVGamesPlayedReminderInterval(); },
            [&feature](int levels) { feature.SetRVGamesPlayedReminderInterval(levels); });
        Button("PresentNextPiggyNow", [&feature] { PiggyBankFeatureDebug(feature).PresentNextPiggyNow(); });
    }
};

PiggyBankFeatureDebug::PiggyBankFeatureDebug(PiggyBankFeature& feature)
    : FeatureDebug(feature), _piggyBankFeature(feature) {}

std::shared_ptr<const OptionContainer> PiggyBankFeatureDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelFeaturePiggyBank>(_piggyBankFeature);
}

void PiggyBankFeatureDebug::SetCoins(int coins) {
    PiggyBankData& data = _piggyBankFeature.Data();
    if (coins > data.Coins())
        data.SetCoins(std::min(coins, _piggyBankFeature.CoinsCap()));
    else
        data.SpendCoins(data.Coins() - coins);
    if (_piggyBankFeature.IsEnabled()) _piggyBankFeature.UpdateState();
}

void PiggyBankFeatureDebug::PresentNextPiggyNow() { _piggyBankFeature.Data().ResetWaitNextSecs(); }

}  // namespace DebugPanels
