/*
 * Ties the rescue of the stranded people to the finds that follow it. Progress lives in the
 * persistent RescueStickMenData, reached through Data(), while the pointers held here are working
 * state that starts out empty. The rescue and the finds each have their own creating and
 * collecting handlers, and both collecting handlers are given a callback for when they finish.
 */
#pragma once
#include "city/rewards/MapRewardDef.h"
#include "city/rewards/rescue/PointOfInterestController.h"
#include "city/rewards/rescue/RescueStickMenData.h"
#include "game/features/Feature.h"

class MainScreen;
class MainScreenCommandQueue;
class RemoteSettingsSystem;
class RescueCitizenPlace;
class RescueStickMenTutoMainScreenCommand;
class RewardsSystem;

// People are stranded near the city. When it has grown to them they become citizens, and from the next visit on there
// are rewards to be found around the city.
class RescueStickMenFeature : public Feature {
public:
    RescueStickMenFeature();
    ~RescueStickMenFeature() override;

    void Enable() override;
    void Disable() override;
    std::shared_ptr<JsonComposedPersistentData> CreateData() const override;
    std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug() override;

    bool IsRescueCollected() const { return Data().Collected(); }
    // Neither the handler nor the data is checked for null, so call this once the persistent data
    // is there. The method is const but hands out a reference through which the saved state can be
    // changed.
    RescueStickMenData& Data() const { return *PersistentDataHandler()->GetData<RescueStickMenData>(); }

    // --- for testers
    void DEBUG_EndTimers();
    void DEBUG_5minutesCooldown();
    void DEBUG_CreatePOI();

    FIELDS_OF(Feature, _mainScreenCommandQueue, _remoteSettingsSystem, _startTutorialLevel, _rewardDef)

private:
    using RCM_PointOfInterest = Tamber::Data::Remote::Config::Model::RCM_PointOfInterest;
    using FoundReward = PointOfInterestController::MapRewardNIndex;
    using Callback = std::function<void()>;

    void SetTimers(std::int64_t time);

    // --- those to be rescued
    void OnCityLoaded(CityController& controller);
    void CreateStickMenPlace(CityController& controller);
    void OnStickmenCollected(RescueCitizenPlace& place, Callback finishCallback);
    void WelcomeBuiltOver(CityController& controller);
    void NoteRescue();

    // --- what is found
    void CreateFinds(CityController& controller);
    void GiveBuiltOver(const PointOfInterestData& find);
    void OnRewardCollected(const FoundReward& entry, Callback finishCallback);
    void OnRewardSeen();

    Link<MainScreenCommandQueue> _mainScreenCommandQueue;
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    int _startTutorialLevel = 0;
    MapRewardDef _rewardDef;  // the place and where it lies

    Ref<MainScreen> _mainScreen;
    // The command keeps a reference to the RescueStickMenData it was built with, so that data must
    // outlive every holder of this pointer.
    std::shared_ptr<RescueStickMenTutoMainScreenCommand> _tutoMainCommand;
    std::unique_ptr<PointOfInterestController> _pointOfInterestController;
    // Not owned, and null until it is set.
    RewardsSystem* _rewardsSystem = nullptr;
    Ref<CityController> _cityController;
    const RCM_PointOfInterest* _settings = nullptr;
    std::unique_ptr<RescueStickmenTracking> _tracking;
};
