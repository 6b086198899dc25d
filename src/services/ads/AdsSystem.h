#pragma once
#include <functional>

#include "core/services/System.h"
#include "services/ads/AdTypes.h"

namespace Corvex {

// Decides which ads the player sees, and when. Until it is built there are none.
class AdsSystem : public System {
public:
    // Whether one is shown; the completion is called either way, after it or at once.
    bool ShowInterstitialForType(FSType type, const std::function<void()>& onComplete);
    bool CanShowGameplayRVs() const { return false; }
    bool CanShowRv(RvType type) const { return false; }
};

}  // namespace Corvex
