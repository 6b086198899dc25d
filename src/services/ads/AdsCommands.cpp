#include "services/ads/AdsCommands.h"

#include "city/CityController.h"
#include "engine/scene/World.h"
#include "services/ads/AdsData.h"
#include "services/ads/AdsSystem.h"
#include "services/ads/NoAdsScreenController.h"

bool ShowFSAfterBuildingCommand::CanExecute() {
    const auto* city = World::FindFirst<CityController>();
    return city && city->IsLevelUpDone();
}

void ShowFSAfterBuildingCommand::OnExecute() {
    _adsSystem.ShowInterstitialForType(FSType::MetaAfterBuilding, [this] { Finish(); });
}

bool NoAdsCommandPresentation::CanExecute() {
    return _adsSystem.CanShowInterstitial() && _adsData.AdsShownCount() >= _adsBeforeOffer;
}

void NoAdsCommandPresentation::OnExecute() {
    _adsData.ResetFSShown();
    _noAdsScreenController.ShowScreen([this] { Finish(); });
}
