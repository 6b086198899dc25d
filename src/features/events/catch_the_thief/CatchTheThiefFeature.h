#pragma once
#include "core/util/EngineSerializedDictionary.h"
#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"
#include "features/events/catch_the_thief/CatchTheThiefData.h"
#include "game/features/Feature.h"
#include "ui/main_screen/MainScreenCommandQueue.h"

class CatchTheThiefUiController;
class CityController;
class RemoteSettingsSystem;
class RewardsSystem;
class Thief;
struct RewardDefinition;
namespace Tamber::Data::Remote::Config::Model {
class RCM_CatchTheThief;
}

// Now and then a thief runs through the city. Who catches him is paid for it.
class CatchTheThiefFeature : public Feature {
public:
    static constexpr const char* CatchTheThiefCommandId = "CatchTheThiefMain";
    using TemplateDic = EngineSerializedDictionary<std::string, AssetReference<Template>>;

    CatchTheThiefFeature();
    ~CatchTheThiefFeature() override;

    void Enable() override;
    void Disable() override;
    std::shared_ptr<JsonComposedPersistentData> CreateData() const override;
    std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug() override;
    CatchTheThiefData& Data() const { return *PersistentDataHandler()->GetData<CatchTheThiefData>(); }

    bool IsCatchTheThiefAvailable() const { return IsEnabled() && IsRightLevel(); }
    void SpawnThief();

    FIELDS_OF(Feature, _remoteSettingsSystem, _rewardsSystem, _mainScreenCommandQueue, _templateDic)

private:
    void OnMainScreen();
    void OnBoardingClose();
    void OnCityLoaded(CityController& controller);
    const Template& GetThiefTemplate() const;
    void UpdateThiefInput();

    void ShowThiefCaughtScreen();
    void OnThiefFine();
    void OnThiefArrested();
    void ThiefCaught(const RewardDefinition& reward, bool isArrested);
    void TrackThiefSpawned();
    void TrackThiefCaught(bool isArrested) const;

    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<RewardsSystem> _rewardsSystem;
    Link<MainScreenCommandQueue> _mainScreenCommandQueue;
    TemplateDic _templateDic;  // by the test group that the player is in

    std::unique_ptr<CatchTheThiefUiController> _uiController;
    const Tamber::Data::Remote::Config::Model::RCM_CatchTheThief* _settings = nullptr;
    std::shared_ptr<MainScreenCommand> _mainCommand;
    Ref<CityController> _cityController;
    Ref<Thief> _thief;
    bool _cityLevelUpState = true, _cityIdleState = true;  // both let him be caught
    Subscriptions _cityEvents;
};

// Presents the first thief when nothing else is to be seen.
class CatchTheThiefMainScreenCommand : public MainScreenCommand,
                                       public std::enable_shared_from_this<CatchTheThiefMainScreenCommand> {
public:
    CatchTheThiefMainScreenCommand(CatchTheThiefFeature& feature, CatchTheThiefUiController& uiController);

    bool CanExecute() override { return _feature.IsCatchTheThiefAvailable(); }
    void OnExecute() override;

private:
    void OnBoardingClosed();

    CatchTheThiefFeature& _feature;
    CatchTheThiefUiController& _uiController;
};
