#include "services/ads/AdsSystem.h"

using Corvex::AdsSystem;
REGISTER_COMPONENT(AdsSystem);

bool AdsSystem::ShowInterstitialForType(FSType, const std::function<void()>& onComplete) {
    Log::Missing("AdsSystem");
    if (onComplete) onComplete();
    return false;
}
