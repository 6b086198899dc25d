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
class FeaturesSystem;
class FrictionLessMetaFeature;
class GameScoreSystem;
class HapticManager;
class IBuilding;
class MapRewards;
class NavigationSystem;
class Place;
class PlayerData;
class RoadBuilder;
class SeasonPassSystem;
namespace Corvex {
class AdsSystem;
}

enum class CityMode { Idle, Build };

// Leads the city: builds it up from what was saved, and turns the levels won since the last visit into people, rewards
// and buildings. Others learn from its streams when the city is there and when it rests.
//
// The game may end at any moment of that. So whatever changes hands is on the disk in the same frame as the note that
// it did, and the next visit begins with what this one left undone.
class CityController : public Component {
public:
    using Callback = std::function<void()>;
    using Choices = std::vector<BuildingPlacementInfo>;
    using PlacedCallback = std::function<void(IBuilding& building)>;

    CityController();
    ~CityController() override;

    static Subject<CityController&>& OnLoaded() { return _onLoaded; }
    static Subject<IBuilding&>& OnBuildingBuilt() { return _onBuildingBuilt; }
    static Subject<bool>& OnLevelUp() { return _onLevelUp; }
    static Subject<CityMode>& OnMode() { return _onMode; }

    // --- what it is doing; features act only while it rests
    const Reactive<CityMode>& ModeReactive() const { return _mode; }
    CityMode Mode() const { return _mode.Get(); }
    const Reactive<bool>& IsOnLevelUpReactive() const { return _isOnLevelUp; }
    bool IsOnLevelUp() const { return _isOnLevelUp.Get(); }
    Reactive<bool> IsOnTutorial;
    bool IsWelcomeOver() const { return _isWelcomeOver; }  // nothing is left of this visit's celebrations
    bool IsLevelUpDone() const { return _isLevelUpDone; }  // the last visit started with new levels

    // --- its parts
    ::City& City() const { return *city; }
    CityState& State() const { return *state; }
    bool HasState() const { return state != nullptr; }  // it has begun to come up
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
    void SaveAll();  // the city together with the player's records
    void ReloadState();
    void StopAllActions();
    void Unload();
    void CleanUp();

    // --- building
    ::BuildMode* BuildMode() const { return buildMode.get(); }
    void FinishBuildMode();  // the player is content with the place
    void StopBuildMode();
    void StartSpecialBuilding(const RewardDefinition& rd, bool showBuildingScreen, bool lastBuilding,
                              Callback finishCallback);
    // Places all that wait, one after the other. The callback is told how many still do.
    void StartContinuosBuildMode(std::function<void(int)> updateBuildPanelNotificationCounter);
    void StopContinuosBuildMode();
    bool IsBuilding() const {  // from a building's announcement until its people have moved in
        return Mode() == CityMode::Build || _specialBuilding.IsRunning() || IsOnContinuosBuildMode();
    }
    bool IsOnContinuosBuildMode() const { return _continousBuildingMode.IsRunning(); }

    // --- for testers
    void ForceLevelUp(int amount);
    void StartTutorial(int starsEarned, Callback callback);
    void BuildRandom();
    void BuildDebug(const BuildingDefinition& definition);
    Task<> BuildDebugAtPosition(const BuildingDefinition& definition, Vec3Int start);
    void ResetProgress(bool withClear);

    FIELDS(settings, cityMeta, characterSettings, city, worldCanvas, cameraController, roadBuilder, emojisController,
           navigation, charactersController, cameraOffset)

protected:
    void Start() override;
    void Update() override;
    void OnApplicationFocus(bool hasFocus) override;
    void OnDestroy() override;

private:
    // --- it comes up
    Task<> Boot();
    Task<> Init();
    void LoadState();
    Task<> InitCity();
    Task<> CreateTownhall();
    Task<> CreateBuildings();
    Task<> CreateOtherCityObjects();

    // --- what was won since the last visit
    int CurrentLevel() const;
    int StarsEarned() const;  // that aren't on the bar yet
    bool IsBarFull() const;
    bool HasCoinsToGive() const;
    bool HasMoreToGive() const;
    void SetMode(CityMode mode);
    void SetIsOnLevelUp(bool isOnLevelUp);
    void NoteLevel();
    void EndWelcome(const Callback& tell);
    void HurryIfTapped();
    Routine WelcomeBack(Callback onNoLevelUp, Callback onBuildingAndLevelUp);
    Routine ShowMainIdleUI(int starsEarned, Callback onNoLevelUp);
    void LevelUp(int starsEarned, Callback onFinish, bool skipRegularBuilding);
    Routine DoLevelUp(int starsEarned, Callback onFinish, bool skipRegularBuilding);
    Routine GiveLevelRewards(int starsEarned, bool skipRegularBuilding);
    Routine BuildForLevel(bool skipRegularBuilding);
    Routine ShowInterstitial();
    Routine DoTutorial(int starsEarned, Callback callback);
    Routine ShowWelcome(int step);
    Routine TeachToBuild(Choices choices, IBuilding*& building);
    Routine LeadToAnotherPlace();

    // --- a building that the last visit left undone
    const Choices* OwedBuilding();
    Routine RestoreBuild(Choices choices, bool isAll);

    // --- one building, from its offer to the people in it
    Routine BuildModeCoroutine(Choices choices, bool lastBuilding, Callback justBuiltCallback);
    Routine InitBuildingChoices(Choices choices, PlacedCallback callback);
    void SelectBuildingToBuild(const BuildingPlacementInfo& info, const PlacedCallback& callback, bool initPanel);
    void EnterBuildMode(const BuildingPlacementInfo& info, const PlacedCallback& callback);
    void OnPlaced(const BuildingPlacementInfo& info, const PlacedCallback& callback, IBuilding* building);
    void GivePlacementReward(const std::optional<RewardDefinition>& reward);
    Routine FinishBuildRoutine(IBuilding& building);
    Routine DoRankUpAnimation();
    bool HasRoomFor(const BuildingPlacementInfo& info) const;
    bool HasRoomForAny(const Choices& choices) const;
    BuildingPlacementInfo FitToRoom(const BuildingPlacementInfo& special);
    void ForgetOffer(const Callback& justBuiltCallback);
    void SetIdleMode();
    void DisposeBuildMode();
    void ShowCityMainUI();
    void RestorePanels();

    // --- special ones
    int FruitsBuildingId() const;
    const BuildingDefinition* GetBuildingDefinitionFromReward(const RewardDefinition& rd) const;
    const BuildingDefinition* GetRandomBuilding() const;
    Routine BuildSpecialModeCoroutine(BuildingPlacementInfo info, bool showBuildingScreen, bool lastBuilding,
                                      Callback finishedCallback, Callback justBuiltCallback);
    Routine BuildSpecialBuildingCoroutine(BuildingPlacementInfo info, Callback finishedCallback,
                                          Callback justBuiltCallback);
    Routine SpecialBuildingScreenCoroutine(const BuildingDefinition& definition, Callback finishCallback);
    Routine StartContinuosBuildModeCoroutine(std::function<void(int)> updateBuildPanelNotificationCounter);

    static inline Subject<CityController&> _onLoaded;
    static inline Subject<IBuilding&> _onBuildingBuilt;
    static inline Subject<bool> _onLevelUp;
    static inline Subject<CityMode> _onMode;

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

    std::unique_ptr<CityState> state, _replacedState;
    std::unique_ptr<::BuildMode> buildMode;
    std::unique_ptr<BuildingRandomizer> randomizer;
    std::unique_ptr<::MapRewards> mapsRewards;
    std::unique_ptr<CitizensManager> _citizensManager;
    ::BuildingSettings* buildingSettings = nullptr;

    HapticManager* hapticManager = nullptr;
    PlayerData* playerData = nullptr;
    GameScoreSystem* gameScoreSystem = nullptr;
    Corvex::AdsSystem* adsSystem = nullptr;
    SeasonPassSystem* seasonPassSystem = nullptr;
    FeaturesSystem* _featuresSystem = nullptr;
    FrictionLessMetaFeature* _flm = nullptr;
    bool _isFrictionlessMetaEnabled = false;  // won buildings wait until the player wants to place them

    Ref<CityMainScreen> mainScreen;
    CityMainScreenController* _mainScreenController = nullptr;
    Routine _specialBuilding;
    Routine _continousBuildingMode, _continousBuilding;  // the whole, and the one that is being placed
    Reactive<CityMode> _mode{CityMode::Idle};
    Reactive<bool> _isOnLevelUp;
    bool _isLevelUpDone = false, _isWelcomeOver = false;
    bool _isHurried = false;
    float _usualTimeScale = 1;
    float lifetime = 0;
};
ENUM_NAMES(CityMode, Idle, Build)
