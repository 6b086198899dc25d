#pragma once
#include "core/remote_config/IConfigModel.h"

namespace Tamber::Data::Remote::Config::Model {

// What is added to record ids for the players of one test cohort, whose id is this record's.
class RCM_ABTestSuffix : public IConfigModel {
    COLUMNS((std::string, suffix, Suffix))
};

// When ads may show.
class RCM_AdsSettings : public IConfigModel {
    COLUMNS((int, noAdsScreenAfterXFSShown, NoAdsScreenAfterXFSShown),
            (float, showNoAdsInBundleAboveXPrice, ShowNoAdsInBundleAboveXPrice),
            (int, secondsBetweenFS, SecondsBetweenFS), (int, secondsBetweenRVAndFS, SecondsBetweenRVAndFS),
            (int, fsGracePeriodTime, FsGracePeriodTime), (int, inGameRVGracePeriodLevel, InGameRVGracePeriodLevel),
            (int, egpRVGracePeriodLevel, EgpRVGracePeriodLevel), (std::vector<int>, fsPlacements, FsPlacements),
            (std::vector<int>, rvPlacements, RvPlacements), (int, egpRVDelayForPayer, EgpRVDelayForPayer),
            (int, inGameRVDelayForPayer, InGameRVDelayForPayer), (std::vector<int>, ballsForAdEPG, BallsForAdEPG),
            (int, swapBallsRvCooldown, SwapBallsRvCooldown), (int, swapBallUnlockLevel, SwapBallUnlockLevel))
};

// A live feature that is switched on, and from which level.
class RCM_FeatureAvailability : public IConfigModel {
    COLUMNS((std::string, featureName, FeatureName), (int, levelCap, LevelCap))
};

// All live features that are on.
class RCM_FeaturesSettings : public IConfigModel {
    COLUMNS((std::vector<const RCM_FeatureAvailability*>, enabledFeatures, EnabledFeatures))
};

}  // namespace Tamber::Data::Remote::Config::Model
