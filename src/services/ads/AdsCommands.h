#pragma once
#include "ui/main_screen/MainScreenCommandQueue.h"

class AdsData;
class NoAdsScreenController;
namespace Corvex {
class AdsSystem;
}

// What the ads rules want to show on the main screen, again and again.

// The ad after a building was placed.
class ShowFSAfterBuildingCommand : public MainScreenCommand {
public:
    explicit ShowFSAfterBuildingCommand(Corvex::AdsSystem& adsSystem)
        : MainScreenCommand("fsAfterBuilding", 1), _adsSystem(adsSystem) {}

    bool CanExecute() override;
    bool ShouldDestroyAfterExecution() override { return false; }
    void OnExecute() override;

private:
    Corvex::AdsSystem& _adsSystem;
};

// The offer to have no more ads, after so many of them.
class NoAdsCommandPresentation : public MainScreenCommand {
public:
    NoAdsCommandPresentation(Corvex::AdsSystem& adsSystem, NoAdsScreenController& noAdsScreenController,
                             AdsData& adsData, int adsBeforeOffer)
        : MainScreenCommand("noAds", 1),
          _adsSystem(adsSystem),
          _noAdsScreenController(noAdsScreenController),
          _adsData(adsData),
          _adsBeforeOffer(adsBeforeOffer) {}

    bool CanExecute() override;
    bool ShouldDestroyAfterExecution() override { return false; }
    void OnExecute() override;

private:
    Corvex::AdsSystem& _adsSystem;
    NoAdsScreenController& _noAdsScreenController;
    AdsData& _adsData;
    int _adsBeforeOffer;
};
