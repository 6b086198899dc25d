#pragma once
#include <functional>
#include <memory>
#include <optional>

#include "city/grid/Place.h"
#include "engine/streams/Subscription.h"
#include "engine/tasks/Task.h"

class City;
class CityCamera;
class CityController;
class CitySettings;
class HapticManager;
class ITree;
class Tile;
namespace Touches {
class TouchInfo;
}

// The player places one building: tiles show where it may go, and a finger carries it there. It is in one state at a
// time, so a tap that comes too early or twice does nothing.
class BuildMode : public Object {
public:
    static constexpr float kArrowHeight = 1.5f;

    enum class States { Loading, Editing, Placing, Done };
    using Callback = std::function<void(IBuilding* placed)>;  // none: the city refused the spot

    BuildMode(CityController& controller, City& city, const BuildingDefinition& buildingDefinition, bool isTutorial,
              Callback callback);
    ~BuildMode() override;

    // Whether there is any room for it.
    static bool HasSpace(const City& city, const BuildingDefinition& definition);

    void InitBuild();
    void FinishBuild();  // places it where it is; the callback follows
    void StopBuild();    // takes it away again
    void Dispose();

    void ShowTiles();                          // for the first lesson, which hides them at first
    const Space* NextPlaceForTutorialArrow();  // where its hand leads the player

    States State() const { return _state; }
    bool NeedsToShowRv(const BuildingDefinition& definition) const;
    bool SpaceChanged() const { return spaceChanged; }  // the player has moved it

private:
    using TouchInfo = Touches::TouchInfo;
    using SharedSpace = std::shared_ptr<Space>;
    struct BuildInfo {
        const BuildingDefinition* definition = nullptr;
        Ref<::BuildingVisuals> BuildingVisuals;
        SharedSpace space;
    };

    // --- it comes up
    void LayTiles(const Vec3& center);
    static Task<> BeginEditing(Ref<BuildMode> mode, Task<::BuildingVisuals*> loading);
    void ShowPreview(::BuildingVisuals& preview);
    void ShowSpace(const Space& space);
    void ListenToTouches();

    // --- fingers
    void TouchBeganEvent(const TouchInfo& touch);
    void TouchMoveEvent(const TouchInfo& touch);
    void TouchEndedEvent(const TouchInfo& touch) { TouchEnd(touch); }
    void TouchEnd(const TouchInfo& touch);
    SharedSpace SpaceOfTap(const TouchInfo& touch) const;

    // --- the preview
    void SetBuilding(const SharedSpace& space);
    Routine MoveBuilding(Component& preview, SharedSpace target);
    void Settle(const SharedSpace& target);
    void Hover(const SharedSpace& space);  // over a space: its tiles, the arrow, trees and rewards answer
    void UpdateSelectedTilePositions(const Space& space, bool isTutorial);
    void DoTileAnim(const Space& space);
    void TintTrees(const Space& space);
    void PutRewardsDown();

    // --- spaces
    bool IsBuildPlace(const Place* place) const;
    SharedSpace ClosestSpace(const Vec3& point) const;
    SharedSpace ClosestFreeSpace(const Vec3& point) const;
    Vec3 CenterOf(const Space& space) const;

    // --- its end
    Task<> PlaceBuilding();
    void EndBuildMode();
    void Clear();
    void SetVisibleEntities(bool isVisible);

    CityController& controller;
    const Ref<City> city;
    const CitySettings& settings;
    const Ref<CityCamera> cameraController;
    HapticManager& hapticManager;
    const BuildingDefinition& buildingDefinition;
    const bool isTutorial;
    Callback callback;

    States _state = States::Loading;
    std::vector<Place*> buildPlaces;  // all cells of all spaces
    std::vector<SharedSpace> buildSpaces;
    std::vector<Ref<Tile>> tiles;  // one for each of these cells
    Ref<SceneObject> selectedArrow;
    std::optional<int> draggingTouch;  // the finger that carries it
    SharedSpace lastSpace;             // under the preview while a finger carries it
    BuildInfo editionInfo, _constructionInfo;
    Routine moveBuildingCoroutine;
    SharedSpace _moveTarget, _lastBuildingSpace;
    std::vector<Ref<MapReward>> _lastMapRewards;  // that are lifted
    bool spaceChanged = false;
    std::vector<ITree*> adjacentTrees;  // that would have to go
    Subscriptions _touches;
};
