/*
 * Fills the land around the houses with trees, undergrowth and clouds. GenerateTrees loads the
 * materials of the season, draws a kind for each cell and plants FakeTrees on the free ones;
 * UpdateTrees repeats the first two steps for trees that already stand. Trees are kept by cell,
 * with x * _side + z as the index, and DrawTrees goes through the cells in view every frame.
 * Felled trees move to a list of their own, where they shrink away. Clouds are real scene objects,
 * placed at random far from the building places.
 */
#include "city/scenery/Scenery.h"

#include "city/grid/City.h"
#include "city/grid/CityCamera.h"
#include "city/scenery/CloudTile.h"
#include "city/scenery/StyledMaterial.h"
#include "city/settings/CitySettings.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/render/Graphics.h"
#include "engine/render/drawables/MeshRenderer.h"
#include "engine/render/drawables/StandingPicture.h"
#include "features/season/SeasonPassSystem.h"

REGISTER_COMPONENT(Tree);

namespace {
// This is the component on the shared original, so a material set on it holds for the whole kind.
// Its address also serves to identify the kind.
Tree& TemplateOf(const TreeWeight& kind) { return *kind.Tree->Original().GetComponent<Tree>(); }
const Tree* Address(const TreeWeight& kind) { return &TemplateOf(kind); }

std::vector<MeshRenderer*> RenderersOf(const Tree& tree) {
    return tree.Owner().GetComponentsWithin<MeshRenderer>(SceneObject::Inactive);
}

// Moves the foot to the origin, scales, and moves it back, so the foot stays where it is. With the
// foot at x = 10 and a size of 0.5, a point at x = 12 comes to x = 11.
Mat4 Resized(const Mat4& place, const Vec3& foot, float size) {
    if (size == 1) return place;
    return Placement(foot, kNoRotation, Vec3(size)) * Placement(-foot, kNoRotation, Vec3(1)) * place;
}
}  // namespace

Scenery::Scenery(City& city, const CitySettings& settings, SceneObject& cloudsRoot)
    : _city(city),
      _settings(settings),
      _cloudsRoot(cloudsRoot),
      _shadow(*Assets::Get<Material>("city/land/trees/Shadow")) {}
Scenery::~Scenery() = default;

void Scenery::Clear() {
    fakeTrees.clear();
    _felled.clear();
    // Cloud doesn't remove its scene object when it is deleted, so Destroy has to come before the
    // list is cleared.
    for (const auto& cloud : _clouds) cloud->Destroy();
    _clouds.clear();
}

// --- trees

Task<> Scenery::GenerateTrees(std::vector<Place*> buildPlaces) {
    // One plain material for each kind, in the order of _settings.trees. SetupTreeWeights relies
    // on that order when it matches materials to kinds by index.
    _treeOriginalMaterials.clear();
    for (const TreeWeight& kind : _settings.trees)
        _treeOriginalMaterials.push_back(RenderersOf(TemplateOf(kind)).front()->SharedMaterial());
    const auto& season = *ServiceLocator::GetService<SeasonPassSystem>();
    // Has to be finished before DrawKinds, which takes its kinds from the randomizer that is
    // filled here.
    co_await UpdateTreeMaterials(season.HasGraphicStyle(), season.SeasonPassGraphicStyle(false));

    const Tree& first = TemplateOf(_settings.trees.front());
    const MeshRenderer& look = *RenderersOf(first).front();
    // Mesh and layer come from the first kind and serve for every tree and plant; kinds differ in
    // material and matrix.
    treeRenderer = {look.GetMesh(), look.Owner().Layer()};

    _side = _settings.size;
    fakeTrees.clear();
    fakeTrees.resize(std::size_t(_side * _side));
    const std::vector<const Tree*> kinds = DrawKinds();
    for (int x = 0; x < _side; ++x)
        for (int z = 0; z < _side; ++z) {
            const Vec3Int cell(x, 0, z);
            // The size of the first kind is the footprint for all. A drawn kind is simply dropped
            // where the cell is taken.
            if (_city.IsValidSpace(cell, first.size) && _city.IsFreeSpace(cell, first.size) &&
                !std::ranges::count(buildPlaces, _city.GetPlace(cell)))
                Plant(*kinds[std::size_t(x * _side + z)], x, z);
        }
    _undergrowth.Grow(_city, _settings);
}

// Like grows with like: the kinds that were drawn are handed out grove by grove, and a few stray to the next. A grove
// is some cells large, and in the same place at every visit.
std::vector<const Tree*> Scenery::DrawKinds() const {
    constexpr float kGrove = 3.5f, kStraying = 0.12f;
    constexpr int kMap = 24;  // of many, one with every kind in sight of the town hall
    std::vector<std::pair<float, std::size_t>> cells;
    std::vector<std::size_t> drawn;
    for (int x = 0; x < _side; ++x)
        for (int z = 0; z < _side; ++z) {
            // The sines bend the grid, so that groves don't end in straight lines.
            const Vec2 bent = Vec2(x, z) + 1.6f * Vec2(std::sin(0.9f * float(z)), std::sin(0.8f * float(x) + 1));
            const Vec2Int grove(glm::floor(bent / kGrove));
            // Cells of one grove share the first term and so sort next to each other. The second
            // shifts a cell by up to 0.06 either way if shares run from 0 to 1, enough to swap
            // some between groves of similar value.
            const float place = ShareOf(grove.x, grove.y, kMap) + kStraying * (ShareOf(x, z, 2) - 0.5f);
            cells.emplace_back(place, cells.size());
            // The weights decide how many of each kind there are; the sorting below decides only
            // where they go.
            const Tree* kind = *randomizerTrees.TakeOne();
            drawn.push_back(std::size_t(std::ranges::find(_settings.trees, kind, Address) - _settings.trees.begin()));
        }
    std::ranges::sort(cells);
    std::ranges::sort(drawn);
    std::vector<const Tree*> kinds(cells.size());
    // Both lists are sorted, so the i-th cell gets the i-th kind. If the cells sort as 2, 0, 1 and
    // the kinds as 0, 0, 1, cells 2 and 0 get kind 0 and cell 1 gets kind 1.
    for (std::size_t i = 0; i < cells.size(); ++i) kinds[cells[i].second] = &TemplateOf(_settings.trees[drawn[i]]);
    return kinds;
}

void Scenery::Plant(const Tree& kind, int x, int z) {
    const Vec3Int& size = TemplateOf(_settings.trees.front()).size;
    for (const MeshRenderer* picture : RenderersOf(kind)) {
        // Each tree has its own allocation, so the reference given to the city stays good when the
        // vector grows or the tree is moved to _felled.
        auto& tree = *TreesAt(x, z).emplace_back(
            std::make_unique<FakeTree>(PlaceOf(*picture, x, z), FootAt(x, z), kind.Material.Get()));
        _city.PlaceObject(tree, _city.GetCenter({x, 0, z}, size), size);
    }
}

// No two look the same: each stands a little aside, is larger or smaller, and may be mirrored.
Vec3 Scenery::FootAt(int x, int z) const {
    // With shares from 0 to 1 this comes to at most 0.15 of a cell each way. The last argument
    // differs for each trait, which keeps offset, size and mirroring independent.
    const Vec3 aside(ShareOf(x, z, 3) - 0.5f, 0, ShareOf(x, z, 4) - 0.5f);
    return _city.GetCenter({x, 0, z}, TemplateOf(_settings.trees.front()).size) + aside * 0.3f * _settings.gridSize;
}

Mat4 Scenery::PlaceOf(const MeshRenderer& picture, int x, int z) const {
    const Mat4 stand = Placement(FootAt(x, z), kNoRotation, Vec3(0.85f + 0.3f * ShareOf(x, z, 5)));
    const Mat4 mirror = Placement(Vec3(0), kNoRotation, Vec3(ShareOf(x, z, 6) < 0.5f ? -1 : 1, 1, 1));
    // Read from the right: the picture is mirrored about its own axis, then takes the transform of
    // its template, and last is sized and moved to its foot.
    return stand * picture.Owner().LocalToWorld() * mirror;
}

// The tree is kept alive in _felled until Clear, for the fall and for those that still refer to
// it. A tree that isn't found changes nothing.
void Scenery::Fell(FakeTree& tree) {
    for (auto& trees : fakeTrees)
        for (auto& one : trees)
            if (one.get() == &tree) {
                _felled.push_back({std::move(one), Clock::Now()});
                // Erasing invalidates the iterators of the loop, hence the return straight after.
                trees.erase(trees.begin() + (&one - trees.data()));
                return;
            }
}

Task<> Scenery::UpdateTrees(bool hasGraphicStyle, std::string graphicStyle) {
    co_await UpdateTreeMaterials(hasGraphicStyle, std::move(graphicStyle));
    if (fakeTrees.empty()) co_return;
    const std::vector<const Tree*> kinds = DrawKinds();
    for (int x = 0; x < _side; ++x)
        for (int z = 0; z < _side; ++z)
            for (auto& tree : TreesAt(x, z)) {
                if (!tree->isActive()) continue;
                const Tree& kind = *kinds[std::size_t(x * _side + z)];
                tree->material = kind.Material;
                // The matrix depends on the picture of the kind and must be made anew. The foot
                // depends only on the cell, so it stays.
                tree->matrix = PlaceOf(*RenderersOf(kind).front(), x, z);
            }
}

Task<> Scenery::UpdateTreeMaterials(bool hasGraphicStyle, std::string graphicStyle) {
    // Begun before the tree materials are loaded and awaited last, so that the two loads can
    // overlap. It also needs graphicStyle before that is moved away below.
    const Task<> undergrowth = _undergrowth.Dress(_settings, hasGraphicStyle, graphicStyle);
    // A copy, so the plain materials remain to start from at the next change of season.
    std::vector<Material*> materials = _treeOriginalMaterials;
    if (hasGraphicStyle) materials = co_await LoadStyledMaterials(std::move(materials), std::move(graphicStyle));
    _treeSeasonPassMaterials = std::move(materials);
    SetupTreeWeights();
    co_await undergrowth;
}

void Scenery::SetupTreeWeights() {
    BreadcrumbsLogger::Log("City:: SetupTreesList");
    // Without this, every change of season would add the kinds once more.
    randomizerTrees.ClearWeigths();
    for (std::size_t i = 0; i < _treeSeasonPassMaterials.size(); ++i) {
        Tree& tree = TemplateOf(_settings.trees[i]);
        tree.Material = _treeSeasonPassMaterials[i];
        // A weight of 0 or less counts as 1, so no kind is ruled out.
        randomizerTrees.AddElement(&tree, std::max(1, _settings.trees[i].Weight));
    }
}

// Looks up the ground under the middle and the four corners of the screen, and draws the cells of
// the rectangle that reaches the farthest corner on each axis.
void Scenery::DrawTrees(const CityCamera& camera) const {
    if (fakeTrees.empty() || !camera.Camera().IsLive()) return;
    const Vec2 screen = Input::ScreenSize();
    Vec3 middle, corner, reach(0);
    camera.GroundCast(screen / 2.f, middle);
    for (const Vec2& at : {Vec2(screen.x, 0), Vec2(0, screen.y), Vec2(0), screen}) {
        camera.GroundCast(at, corner);
        reach = glm::max(reach, glm::abs(middle - corner));
    }
    // One cell more, for trees that stand just outside but show at the edge. With the middle at x
    // = 50, corners up to 20 away and cells of 2, the range is 28 to 72.
    reach += Vec3(_settings.gridSize, 0, _settings.gridSize);
    const Vec3Int first = glm::max(_city.GetGrid(middle - reach), Vec3Int(0));
    const Vec3Int end = glm::min(_city.GetGrid(middle + reach), Vec3Int(_side));
    for (int x = first.x; x < end.x; ++x)
        for (int z = first.z; z < end.z; ++z) DrawCell(x, z);

    constexpr float kFalls = 0.35f;  // seconds
    for (const Felled& felled : _felled)
        if (const float age = float(Clock::Now() - felled.since); age < kFalls && felled.tree->isActive())
            Draw(*felled.tree, 1 - age / kFalls * age / kFalls);
}

void Scenery::ShowGardens(bool areShown) {
    // Only a real change restarts the clock, so this may be called again and again with the same
    // value.
    if (std::exchange(_areGardensShown, areShown) != areShown) _gardensChanged = Clock::Now();
}

float Scenery::SizeOfGardens() const {
    constexpr double kSeconds = 0.25;
    // 0.1 seconds after a change this is 0.4: gardens that grow are at 0.4, those that go at 0.6.
    // As _gardensChanged starts at -1, they have their full size from the beginning.
    const float changed = Clamp01(float((Clock::Now() - _gardensChanged) / kSeconds));
    return _areGardensShown ? changed : 1 - changed;
}

// A bush leaves room for flowers around it; under trees little grows.
void Scenery::DrawCell(int x, int z) const {
    constexpr float kHeightOfFlowers = 0.8f, kHeightOfBushes = 1.55f;
    const auto& trees = fakeTrees[std::size_t(x * _side + z)];
    bool isAmongTrees = false;
    for (const auto& tree : trees) {
        if (!tree->isActive()) continue;
        Draw(*tree, 1);
        // The length of the second column is the vertical scale of the tree, so a small one
        // doesn't count as woods.
        isAmongTrees |= glm::length(tree->matrix[1]) > kHeightOfBushes;
    }
    // Plants on a cell that has trees, even inactive ones, keep their full size; only cells
    // without follow ShowGardens.
    const float size = trees.empty() ? SizeOfGardens() : 1;
    if (size == 0) return;
    for (const Undergrowth::Plant& plant : _undergrowth.On(*_city.GetPlace(x, z), isAmongTrees)) {
        if (plant.isPond && !trees.empty()) continue;
        const Mat4 place = Resized(plant.place, plant.foot, size);
        Graphics::DrawMesh(*treeRenderer.mesh, place, _undergrowth.LookOf(plant), treeRenderer.layer);
        const float height = glm::length(place[1]);
        if (height > kHeightOfFlowers && !plant.isPond) DrawShadow(plant.foot, 0.8f * height);
    }
}

// It leans with the wind, which comes over the city in waves.
void Scenery::Draw(const FakeTree& tree, float size) const {
    const float wind = float(std::sin(Clock::Now() * 1.3 + 0.35 * tree.foot.x + 0.2 * tree.foot.z));
    const Vec4 lean = glm::normalize(Vec4(1, 0, 1, 0)) * (0.025f * wind * glm::length(tree.matrix[1]));
    Mat4 place = tree.matrix;
    place[1] += lean;
    // Half the lean is added to the position to keep the foot still. In a picture one unit high
    // about its origin, the bottom moves by -0.5 + 0.5 = 0 leans and the top by 0.5 + 0.5 = 1.
    place[3] += lean * 0.5f;
    Graphics::DrawMesh(*treeRenderer.mesh, Resized(place, tree.foot, size), *tree.material, treeRenderer.layer,
                       tree.property);

    DrawShadow(tree.foot, 0.56f * size * glm::length(tree.matrix[1]));
}

void Scenery::DrawShadow(const Vec3& foot, float width) const {
    if (!GroundShadow::AreShown) return;
    static const Quat kFlat = Euler(90, -45, 0);  // across the view
    const Mat4 place = Placement(foot, kFlat, Vec3(width, 0.65f * width, 1));
    Graphics::DrawMesh(*treeRenderer.mesh, place, _shadow, treeRenderer.layer);
}

// --- clouds

void Scenery::AddClouds(const std::vector<Place*>& buildPlaces) {
    const SceneObject& original = _settings.cloudTile->Original();
    // The height is set to zero, as the city counts cells on the ground: a spawnBox of (1, 2, 1)
    // covers (2, 0, 2).
    const Vec3Int size(original.GetComponent<CloudTile>()->SpawnBoxSize() * Vec3(1, 0, 1));
    for (int x = 0; x < _settings.size; ++x)
        for (int z = 0; z < _settings.size; ++z) {
            const Vec3Int cell(x, 0, z);
            if (!_city.IsBuildSpace(cell, size)) continue;
            // A cell exactly at this distance gets no cloud.
            if (_city.GetClosestSpace(cell, buildPlaces) <= _settings.treesCloudsDistanceOfffset) continue;
            if (Random::Value() >= _settings.cloudsRate) continue;
            const Vec3 center = _city.GetCenter(cell, size);
            SceneObject& object = Instantiate(original, center + original.LocalPosition(), kNoRotation, &_cloudsRoot);
            _city.PlaceObject(*_clouds.emplace_back(std::make_unique<Cloud>(object)), center, size);
        }
}

// A cloud larger than a cell may be met more than once here; Cloud::SetActive ignores the repeats.
// Hidden clouds stay in _clouds until Clear.
void Scenery::HideCloudsIfNeeded(const Vec3Int& start, const Vec3Int& size) {
    for (const Place* place : _city.GetBuildPlaces(start, size))
        for (ICityEntity* entity : place->Objects())
            if (auto* cloud = dynamic_cast<Cloud*>(entity)) cloud->SetActive(false);
}
