#include "city/buildings/BuildMode.h"

#include "city/CityController.h"
#include "city/buildings/BuildingAnimatorController.h"
#include "city/buildings/BuildingSettings.h"
#include "city/buildings/BuildingVisuals.h"
#include "city/grid/City.h"
#include "city/grid/CityCamera.h"
#include "city/grid/Tile.h"
#include "city/rewards/MapReward.h"
#include "city/rewards/MapRewards.h"
#include "city/scenery/CloudTile.h"
#include "city/scenery/Tree.h"
#include "city/settings/CitySettings.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "engine/animation/tweens/Tween.h"
#include "presentation/audio/HapticManager.h"
#include "presentation/audio/SoundsSystem.h"
#include "shooter/touches/TouchManager.h"

using Touches::TouchManager;

BuildMode::BuildMode(CityController& controller, City& city, const BuildingDefinition& buildingDefinition,
                     bool isTutorial, Callback callback)
    : controller(controller),
      city(city),
      settings(city.Settings()),
      cameraController(city.CameraController()),
      hapticManager(*ServiceLocator::GetService<HapticManager>()),
      buildingDefinition(buildingDefinition),
      isTutorial(isTutorial),
      callback(std::move(callback)) {
    BreadcrumbsLogger::Log("BuildMode::Starts BuildMode");
}

BuildMode::~BuildMode() { Dispose(); }

bool BuildMode::HasSpace(const City& city, const BuildingDefinition& definition) {
    std::vector<Place*> places;
    std::vector<SharedSpace> spaces;
    return city.GetBuildSpaces(definition.Size(), places, spaces) > 0;
}

bool BuildMode::NeedsToShowRv(const BuildingDefinition& definition) const {
    return settings.BuildingSettings().BuildingRv && definition.Type() == EBuildingType::Premium;
}

// --- it comes up

void BuildMode::InitBuild() {
    city->GetBuildSpaces(buildingDefinition.Size(), buildPlaces, buildSpaces);
    Vec3 middle(0);
    cameraController->GroundCast(Input::ScreenSize() / 2.f, middle);
    const SharedSpace closest = ClosestSpace(middle);
    if (!closest) {
        Log::Info(fmt::format("There is no room for building {}", buildingDefinition.ID()));
        _state = States::Done;
        return;
    }
    SetVisibleEntities(false);
    LayTiles(CenterOf(*closest));
    cameraController->SetFocus(CenterOf(*closest), CityCamera::kDefaultZoom, true);
    editionInfo = {&buildingDefinition, nullptr, closest};
    BeginEditing(*this, city->LoadBuildingVisuals(buildingDefinition));
}

// The player may have chosen another one meanwhile. One that can't be shown is built where it is offered.
Task<> BuildMode::BeginEditing(Ref<BuildMode> mode, Task<::BuildingVisuals*> loading) {
    ::BuildingVisuals* preview = co_await loading;
    if (mode && mode->State() == States::Loading) {
        if (preview) mode->ShowPreview(*preview);
        mode->ShowSpace(*mode->editionInfo.space);
        mode->ListenToTouches();
        mode->_state = States::Editing;
    } else if (preview) {
        preview->Destroy();
    }
}

// They pop up like a ring on the water.
void BuildMode::LayTiles(const Vec3& center) {
    constexpr float kSecondsPerUnit = 0.025f, kPops = 0.32f;
    for (const Place* place : buildPlaces) {
        const Vec3 position = city->GetWorldPosition(place->X, place->Z);
        SceneObject& made = Instantiate(settings.tile->Original(), position, kNoRotation, &city->Owner());
        made.SetName(fmt::format("placeholder[{}:{}]", place->X, place->Z));
        Tile& tile = *made.GetComponent<Tile>();
        tile.SetState(isTutorial ? Tile::TileStates::Tutorial : Tile::TileStates::Normal, false);
        tiles.emplace_back(tile);
        if (isTutorial) continue;
        made.SetLocalScale(Vec3(0));
        Tween::ScaleTo(made, Vec3(1), kPops)
            .With(Ease::OutBack)
            .After(kSecondsPerUnit * glm::distance(position, center));
    }
}

void BuildMode::ShowPreview(::BuildingVisuals& preview) {
    editionInfo.BuildingVisuals = preview;
    preview.Owner().SetParent(&city->Owner());
    preview.Owner().SetPosition(CenterOf(*editionInfo.space));
    preview.Init();
    preview.IsInBuildMode().Set(true);
    preview.BuildingAnimatorController().Spawn();
}

void BuildMode::ShowSpace(const Space& space) {
    selectedArrow = Instantiate(settings.selectedArrow->Original(), CenterOf(space) + buildingDefinition.ArrowOffset(),
                                kNoRotation, &city->Owner());
    DoTileAnim(space);
    UpdateSelectedTilePositions(space, isTutorial);
}

void BuildMode::ListenToTouches() {
    _touches += TouchManager::TouchBeganEvent.Subscribe([this](const TouchInfo& touch) { TouchBeganEvent(touch); });
    _touches += TouchManager::TouchEndedEvent.Subscribe([this](const TouchInfo& touch) { TouchEndedEvent(touch); });
    _touches += TouchManager::TouchMoveEvent.Subscribe([this](const TouchInfo& touch) { TouchMoveEvent(touch); });
    _touches += TouchManager::TouchHoldEvent.Subscribe([this](const TouchInfo& touch) {
        if (lastSpace) TouchMoveEvent(touch);  // at the border the view goes on under it
    });
}

// Clouds stay: nobody builds under them.
void BuildMode::SetVisibleEntities(bool isVisible) {
    for (const Place* place : buildPlaces)
        for (ICityEntity* entity : place->Objects())
            if (!dynamic_cast<Cloud*>(entity)) entity->SetActive(isVisible);
}

// --- spaces

Vec3 BuildMode::CenterOf(const Space& space) const { return city->GetCenter(space.start, space.size); }

bool BuildMode::IsBuildPlace(const Place* place) const {
    return place && std::ranges::find(buildPlaces, place) != buildPlaces.end();
}

BuildMode::SharedSpace BuildMode::ClosestSpace(const Vec3& point) const {
    const auto distance = [&](const SharedSpace& space) { return glm::distance(point, CenterOf(*space)); };
    const auto closest = std::ranges::min_element(buildSpaces, {}, distance);
    return closest == buildSpaces.end() ? nullptr : *closest;
}

BuildMode::SharedSpace BuildMode::ClosestFreeSpace(const Vec3& point) const {
    SharedSpace closest;
    float least = std::numeric_limits<float>::max();
    for (const SharedSpace& space : buildSpaces) {
        if (!city->IsValidSpace(space->start, editionInfo.space->size)) continue;
        const float distance = glm::distance(Vec3(point.x, 0, point.z), city->GetWorldPosition(space->start));
        if (distance >= least) continue;
        least = distance;
        closest = space;
    }
    return closest;
}

// --- fingers

void BuildMode::TouchBeganEvent(const TouchInfo& touch) {
    Vec3 point;
    if (_state != States::Editing || draggingTouch || !cameraController->GroundCast(touch.position, point)) return;
    if (!IsBuildPlace(city->GetPlace(point)) || ClosestSpace(point) != editionInfo.space) return;
    cameraController->CanScroll(false);
    draggingTouch = touch.id;
}

void BuildMode::TouchMoveEvent(const TouchInfo& touch) {
    if (_state != States::Editing || !draggingTouch || !editionInfo.BuildingVisuals) return;
    if (cameraController->TouchesCount() > 1) return TouchEnd(touch);
    Vec3 point;
    if (!cameraController->GroundCast(touch.position, point)) return;
    moveBuildingCoroutine.Stop();
    const Place* place = city->GetPlace(point);
    const bool isOverTile = IsBuildPlace(place);
    const SharedSpace candidate = isOverTile ? ClosestSpace(point) : place ? ClosestFreeSpace(point) : nullptr;
    if (candidate) {
        lastSpace = candidate;
        Hover(candidate);
    } else if (!lastSpace) {
        lastSpace = editionInfo.space;  // one that a flick takes off the board comes back
    }
    editionInfo.BuildingVisuals->SetCarried(true);
    editionInfo.BuildingVisuals->Owner().SetPosition(point + Vec3(0, isOverTile ? 0 : kArrowHeight, 0));
    cameraController->MovingOutOfScreen(touch.position);
}

void BuildMode::TouchEnd(const TouchInfo& touch) {
    if (_state != States::Editing) return;
    cameraController->CanScroll(true);
    const bool wasDragging = std::exchange(draggingTouch, std::nullopt).has_value();
    if (!editionInfo.BuildingVisuals) return;
    if (const SharedSpace target = wasDragging ? lastSpace : SpaceOfTap(touch)) SetBuilding(target);
}

// A finger that has moved the view, or left it coasting, meant no tile.
BuildMode::SharedSpace BuildMode::SpaceOfTap(const TouchInfo& touch) const {
    constexpr float kSteady = 0.12f;  // inches
    Vec3 point;
    const bool isTap = glm::distance(touch.startPosition, touch.position) < kSteady * TouchInfo::GetDPI();
    if (!isTap || cameraController->IsMoving() || !cameraController->GroundCast(touch.position, point)) return nullptr;
    return IsBuildPlace(city->GetPlace(point)) ? ClosestSpace(point) : nullptr;
}

// --- the preview

void BuildMode::SetBuilding(const SharedSpace& space) {
    moveBuildingCoroutine.Stop();
    lastSpace = nullptr;
    _moveTarget = space;
    moveBuildingCoroutine = MoveBuilding(*editionInfo.BuildingVisuals, space);
    cameraController->SetFocus(CenterOf(*space), CityCamera::kDefaultZoom, true);
}

Routine BuildMode::MoveBuilding(Component& preview, SharedSpace target) {
    const Vec3 source = preview.Owner().Position(), end = CenterOf(*target);
    const float duration = settings.lerpBuildingAnimationTime;
    for (float time = 0; time <= duration;) {
        time += Clock::Delta();
        const float share = duration > 0 ? Clamp01(time / duration) : 1;
        preview.Owner().SetPosition(LerpUnclamped(source, end, settings.lerpBuildingAnimationCurve.Evaluate(share)));
        const Vec3 position = preview.Owner().Position();
        if (IsBuildPlace(city->GetPlace(position))) Hover(ClosestSpace(position));
        co_await NextFrame();
    }
    Settle(target);
}

void BuildMode::Settle(const SharedSpace& target) {
    _moveTarget = nullptr;
    spaceChanged |= editionInfo.space != target;
    editionInfo.BuildingVisuals->SetCarried(false);
    editionInfo.BuildingVisuals->Owner().SetPosition(CenterOf(*target));
    editionInfo.space = target;
}

void BuildMode::Hover(const SharedSpace& space) {
    if (space == _lastBuildingSpace) return;
    _lastBuildingSpace = space;
    DoTileAnim(*space);
    UpdateSelectedTilePositions(*space, false);
}

void BuildMode::UpdateSelectedTilePositions(const Space& space, bool isInTutorial) {
    const auto isWithin = [&space](const Place& place) {
        const Vec3Int cell = Vec3Int(place.X, 0, place.Z) - space.start;
        return cell.x >= 0 && cell.z >= 0 && cell.x < space.size.x && cell.z < space.size.z;
    };
    for (std::size_t i = 0; i < tiles.size(); ++i) {
        if (!tiles[i]) continue;
        const auto state = isWithin(*buildPlaces[i]) ? Tile::TileStates::Selected : Tile::TileStates::Normal;
        const bool staysHidden = isInTutorial && state == Tile::TileStates::Normal;
        if (!staysHidden && tiles[i]->TileState() != state) tiles[i]->SetState(state, false);
    }
    const Vec3 lift(0, _lastMapRewards.empty() ? 0 : kArrowHeight, 0);
    if (selectedArrow) selectedArrow->SetPosition(CenterOf(space) + buildingDefinition.ArrowOffset() + lift);
    TintTrees(space);
}

void BuildMode::TintTrees(const Space& space) {
    for (ITree* tree : std::exchange(adjacentTrees, {})) tree->IsGonnaBeRemoved(Color());
    std::vector<Place*> places;
    for (int x = space.start.x; x < space.start.x + space.size.x; ++x)
        for (int z = space.start.z; z < space.start.z + space.size.z; ++z)
            if (Place* place = city->GetPlace(x, z)) places.push_back(place);
    adjacentTrees = city->GetTreePlacesAroundBuildings(places);
    for (ITree* tree : adjacentTrees) tree->IsGonnaBeRemoved(settings.treeBuildModeColor);
}

// The rewards that it would collect rise to meet it.
void BuildMode::DoTileAnim(const Space& space) {
    using HapticDuration = HapticManager::HapticDuration;
    const std::vector<MapReward*> rewards = controller.MapsRewards().GetRewardsOnTile(space.start, space.size);
    for (const auto& lifted : std::exchange(_lastMapRewards, {}))
        if (lifted && std::ranges::find(rewards, lifted.Get()) == rewards.end()) lifted->TileAnimation(0);
    const float height = editionInfo.BuildingVisuals ? buildingDefinition.ArrowHeight() - 0.5f : kArrowHeight;
    for (MapReward* reward : rewards) {
        reward->TileAnimation(height);
        _lastMapRewards.emplace_back(*reward);
    }
    hapticManager.ApplyHaptic(rewards.empty() ? HapticDuration::PlacingBuildingTileChange
                                              : HapticDuration::PlacingBuilding);
}

void BuildMode::PutRewardsDown() {
    for (const auto& lifted : std::exchange(_lastMapRewards, {}))
        if (lifted) lifted->TileAnimation(0);
}

// --- its end

// One that is still on its way arrives first.
void BuildMode::FinishBuild() {
    if (_state != States::Editing) return;
    BreadcrumbsLogger::Log("BuildMode::FinishBuild");
    _state = States::Placing;
    moveBuildingCoroutine.Stop();
    if (std::exchange(draggingTouch, std::nullopt)) {
        cameraController->CanScroll(true);
        _moveTarget = lastSpace;
    }
    if (const SharedSpace target = _moveTarget) Settle(target);
    _constructionInfo = {editionInfo.definition, nullptr, editionInfo.space};
    PlaceBuilding();
}

Task<> BuildMode::PlaceBuilding() {
    const BuildingDefinition& definition = *_constructionInfo.definition;
    const Vec3Int start = _constructionInfo.space->start;
    IBuilding* building = co_await city->PlaceBuilding(definition, start, true);
    if (_state != States::Placing) co_return;
    if (building) {
        cameraController->SetFocus(city->GetCenter(start, definition.Size()), CityCamera::kDefaultZoom, true);
        std::vector<Place*> places = city->GetPlacesAroundBuilding(*building);
        std::ranges::copy(city->GetBuildPlaces(start, definition.Size()), std::back_inserter(places));
        city->ClearPlaces(places, true);
        controller.AddBuildingToState(*building, start, places, spaceChanged);
        SoundsSystem::Play("meta_place_building");
        hapticManager.ApplyHaptic(HapticManager::HapticDuration::PlacingBuilding);
    }
    EndBuildMode();
    const Callback placed = std::move(callback);  // it may end this object
    if (placed) placed(building);
}

void BuildMode::StopBuild() {
    if (_state == States::Placing || _state == States::Done) return;
    BreadcrumbsLogger::Log("BuildMode::StopBuild");
    PutRewardsDown();
    EndBuildMode();
}

void BuildMode::EndBuildMode() {
    if (editionInfo.BuildingVisuals) editionInfo.BuildingVisuals->IsInBuildMode().Set(false);
    Clear();
}

void BuildMode::Dispose() {
    if (_state != States::Done) Clear();
}

void BuildMode::Clear() {
    _state = States::Done;
    _touches.Clear();
    moveBuildingCoroutine.Stop();
    if (!city) return;  // it is gone with all that stood in it
    if (std::exchange(draggingTouch, std::nullopt)) cameraController->CanScroll(true);
    SetVisibleEntities(true);
    for (ITree* tree : std::exchange(adjacentTrees, {})) tree->IsGonnaBeRemoved(Color());
    for (const auto& tile : std::exchange(tiles, {}))
        if (tile) tile->Owner().Destroy();
    if (selectedArrow) selectedArrow->Destroy();
    if (editionInfo.BuildingVisuals) editionInfo.BuildingVisuals->Destroy();
    editionInfo = {};
}

// --- the first lesson

void BuildMode::ShowTiles() {
    for (const auto& tile : tiles)
        if (tile && tile->TileState() == Tile::TileStates::Tutorial) tile->SetState(Tile::TileStates::Normal, true);
}

const Space* BuildMode::NextPlaceForTutorialArrow() {
    const auto distance = [this](const SharedSpace& space) {
        const bool isOwn = space == editionInfo.space;
        return isOwn ? std::numeric_limits<float>::max()
                     : glm::distance(Vec3(space->start), Vec3(editionInfo.space->start));
    };
    const auto next = std::ranges::min_element(buildSpaces, {}, distance);
    if (!editionInfo.space || next == buildSpaces.end() || *next == editionInfo.space) return nullptr;
    if (selectedArrow) selectedArrow->SetActive(false);
    cameraController->SetFocus(CenterOf(**next), CityCamera::kDefaultZoom, true);
    return next->get();
}
