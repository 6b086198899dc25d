#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "city/buildings/BuildingPlacementInfo.h"
#include "engine/scene/SceneObject.h"
#include "engine/streams/Reactive.h"
#include "engine/tasks/Task.h"

class BuildMode;
class BuildingRandomizer;
class BuildingSettings;
class Canvas;
class CharacterSettings;
class CharactersController;
class CitizensManager;
class City;
class CityCamera;
class CityMainScreen;
class CityMainScreenController;
class CityMetaSettings;
class CitySettings;
class CityState;
class EmojisController;
class FrictionLessMetaFeature;
class IBuilding;
class MapRewards;
class NavigationSystem;
class Place;
class RoadBuilder;

enum class CityMode { Idle, Build };

// Leads the city: builds it up from what was saved, and turns the levels won since the last visit into people, rewards
// and buildings. Others learn from its streams when the city is there and when it rests.
class CityController : public Component {
public:
    using Callback = std::function<void()>;

    static Subject<CityController&>& OnLoaded();
    static Subject<IBuilding&>& OnBuildingBuilt();
    static Subject<bool>& OnLevelUp();
    static Subject<CityMode>& OnMode();

    // --- what it is doing; features act only while it rests
    const Reactive<CityMode>& ModeReactive() const { return _mode; }
    CityMode Mode() const { return _mode.Get(); }
    const Reactive<bool>& IsOnLevelUpReactive() const { return _isOnLevelUp; }
    bool IsOnLevelUp() const { return _isOnLevelUp.Get(); }
    Reactive<bool> IsOnTutorial;
    bool IsLevelUpDone() const { return _isLevelUpDone; }  // the last visit started with new levels

    // --- its parts
    ::City& City() const { return *city; }
    CityState& State() const { return *state; }
    const CitySettings& Settings() const { return *settings; }
    const CityMetaSettings& CityMeta() const { return *cityMeta; }
    CityCamera& Camera() const { return *cameraController; }
    ::RoadBuilder& RoadBuilder() const { return *roadBuilder; }
    ::EmojisController& EmojisController() const { return *emojisController; }
    ::CharactersController& CharactersController() const { return *charactersController; }
    ::MapRewards& MapsRewards() const { return *mapsRewards; }
    Canvas& WorldCanvas() const { return *worldCanvas; }
    ::BuildingSettings& BuildingSettings() const { return *buildingSettings; }

    // --- a visit
    void CheckLevel(CityMainScreenController& mainScreenController, Callback onNoLevelUp,
                    Callback onBuildingAndLevelUp);
    void FocusTownHall(bool animated);
    void EnableTouches(bool enable);
    void AddBuildingToState(const IBuilding& building, const Vec3Int& start, const std::vector<Place*>& buildPlaces,
                            bool spaceChanged);
    void UpdateNavMesh();
    bool CheckFruitBuildingIsBuilt() const;  // or nobody needs it
    void ReloadState();
    void StopAllActions();
    void Unload();
    void CleanUp();

    // --- building
    void SelectBuildingToBuild(const BuildingPlacementInfo& info, std::function<void(IBuilding*)> callback,
                               bool initPanel);
    void FinishBuildMode();
    void StopBuildMode();
    ::BuildMode* BuildMode() const { return buildMode.get(); }
    void StartSpecialBuilding(int buildingId, Callback onFinished);
    void StartContinuosBuildMode();
    void StopContinuosBuildMode();

    FIELDS(settings, cityMeta, characterSettings, city, worldCanvas, cameraController, roadBuilder, emojisController,
           navigation, charactersController, cameraOffset)

private:
    Link<CitySettings> settings;
    Link<CityMetaSettings> cityMeta;
    Link<CharacterSettings> characterSettings;
    Link<::City> city;
    Link<Canvas> worldCanvas;
    Link<CityCamera> cameraController;
    Link<::RoadBuilder> roadBuilder;
    Link<::EmojisController> emojisController;
    Link<NavigationSystem> navigation;
    Link<::CharactersController> charactersController;
    Vec3 cameraOffset{0};

    std::unique_ptr<CityState> state;
    std::unique_ptr<::BuildMode> buildMode;
    std::unique_ptr<::MapRewards> mapsRewards;
    ::BuildingSettings* buildingSettings = nullptr;
    Reactive<CityMode> _mode{CityMode::Idle};
    Reactive<bool> _isOnLevelUp;
    bool _isLevelUpDone = false;
};
