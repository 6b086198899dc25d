/*
 * Adds a debug panel container that changes how the test store, ads and logins behave while the
 * game runs. The ad and login entries work on the members of the shared objects, while the store's
 * reason is held here until the button hands it over.
 */
#include "debug/panel/DebugOptionsPanel.h"
#include "services/game_server/AuthProvider.h"
#include "services/sdk/TestAds.h"
#include "services/sdk/store/LocalStore.h"

namespace DebugPanels {

// How the stand-ins for the app store, the ad network and the social networks behave.
class TestOptions : public OptionContainer {
public:
    TestOptions() {
        Category("Test store");
        Value("FailureReason", _failureReason);
        // LocalStore takes nextFailure away with the first purchase that gets as far as
        // FindFailure, so one that the player cancels leaves it set for the next.
        Button("FailNextPurchase", [this] { LocalStore::Find()->nextFailure = _failureReason; });

        Category("Test ads");
        TestAds& ads = *TestAds::Find();
        Value("IsInterstitialAvailable", ads.isInterstitialAvailable);
        Value("IsRewardedVideoAvailable", ads.isRewardedVideoAvailable);
        Value("IsWatchedToItsEnd", ads.isWatchedToItsEnd);

        Category("Test logins");
        TestLogins& logins = *TestLogins::Find();
        Value("Facebook", logins.facebook);
        Value("Apple", logins.apple);
    }

private:
    TamberPurchaseFailureReason _failureReason = TamberPurchaseFailureReason::PaymentDeclined;
};
REGISTER_GAME_OPTIONS(TestOptions);

}  // namespace DebugPanels
