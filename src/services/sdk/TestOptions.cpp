#include "debug/panel/DebugOptionsPanel.h"
#include "services/sdk/TestAds.h"
#include "services/sdk/store/LocalStore.h"

namespace DebugPanels {

// How the stand-ins for the app store and the ad network behave.
class TestOptions : public OptionContainer {
public:
    TestOptions() {
        Category("Test store");
        Value("FailureReason", _failureReason);
        Button("FailNextPurchase", [this] { LocalStore::Find()->nextFailure = _failureReason; });

        Category("Test ads");
        TestAds& ads = *TestAds::Find();
        Value("IsInterstitialAvailable", ads.isInterstitialAvailable);
        Value("IsRewardedVideoAvailable", ads.isRewardedVideoAvailable);
        Value("IsWatchedToItsEnd", ads.isWatchedToItsEnd);
    }

private:
    TamberPurchaseFailureReason _failureReason = TamberPurchaseFailureReason::PaymentDeclined;
};
REGISTER_GAME_OPTIONS(TestOptions);

}  // namespace DebugPanels
