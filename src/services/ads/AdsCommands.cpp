#include "services/ads/AdsCommands.h"

#include "services/ads/AdsData.h"
#include "services/ads/AdsSystem.h"
#include "services/ads/NoAdsScreenController.h"

// As long as there is no city, nothing was built in it.
bool ShowFSAfterBuildingCommand::CanExecute() {
    Log::Missing("CityController");
    return false;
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
