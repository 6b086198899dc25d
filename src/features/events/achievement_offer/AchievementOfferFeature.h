#pragma once
#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"
#include "game/features/Feature.h"

class AchievementOfferData;
class AchievementOfferFeatureUiController;
class AchievementOfferMainScreenCommand;
class MainScreenCommandQueue;
class PromotionsSystem;
class RemoteSettingsSystem;
class TooltipData;
namespace Tamber::Data::Remote::Config::Model {
class RCM_AchievementOffer;
}

// Each new level gives golden tickets, harder ones more. Enough of them unlock a bargain for a while; bought or not,
// the collecting begins anew after it.
class AchievementOfferFeature : public Feature {
public:
    AchievementOfferFeature();
    ~AchievementOfferFeature() override;

    void Enable() override;
    void Disable() override;
    void Update() override;
    std::shared_ptr<JsonComposedPersistentData> CreateData() const override;
    std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug() override;

    AchievementOfferData& Data() const;

    void OnNextLevel(int level);
    void ExecuteMainCommand();  // at once, for testers

    FIELDS_OF(Feature, _remoteSettingsSystem, _promotionsSystem, _tooltipData, _mainScreenCommandQueue,
              _achievementOfferEventsTemplate)

private:
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<PromotionsSystem> _promotionsSystem;
    Link<TooltipData> _tooltipData;
    Link<MainScreenCommandQueue> _mainScreenCommandQueue;
    AssetReference<Template> _achievementOfferEventsTemplate;

    const Tamber::Data::Remote::Config::Model::RCM_AchievementOffer* _settings = nullptr;
    std::unique_ptr<AchievementOfferFeatureUiController> _uiController;
    std::shared_ptr<AchievementOfferMainScreenCommand> _mainCommand;
};
