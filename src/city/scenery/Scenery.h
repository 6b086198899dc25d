#pragma once
#include <memory>
#include <string>
#include <vector>

#include "city/scenery/Tree.h"
#include "city/scenery/Undergrowth.h"
#include "core/util/WeightedRandomizer.h"
#include "engine/tasks/Task.h"

class City;
class CityCamera;
class CitySettings;
class Cloud;
class Mesh;
class MeshRenderer;

// What lies around the houses: woods that give way to them, and clouds over the land beyond. A tree is no object but a
// picture that is drawn where it stands, and only while the camera sees its cell.
class Scenery : public Object {
public:
    Scenery(City& city, const CitySettings& settings, SceneObject& cloudsRoot);
    ~Scenery() override;

    Task<> GenerateTrees(std::vector<Place*> buildPlaces);               // on all free cells but these
    Task<> UpdateTrees(bool hasGraphicStyle, std::string graphicStyle);  // as the season wants them
    void DrawTrees(const CityCamera& camera) const;
    void Fell(FakeTree& tree);
    void ShowGardens(bool areShown);  // they grow, or go, in a moment

    void AddClouds(const std::vector<Place*>& buildPlaces);  // well away from these
    void HideCloudsIfNeeded(const Vec3Int& start, const Vec3Int& size);

    void Clear();

private:
    Task<> UpdateTreeMaterials(bool hasGraphicStyle, std::string graphicStyle);
    void SetupTreeWeights();
    std::vector<const Tree*> DrawKinds() const;  // one for every cell
    void Plant(const Tree& kind, int x, int z);
    Mat4 PlaceOf(const MeshRenderer& picture, int x, int z) const;
    Vec3 FootAt(int x, int z) const;
    float SizeOfGardens() const;  // 0 to 1
    void DrawCell(int x, int z) const;
    void Draw(const FakeTree& tree, float size) const;
    void DrawShadow(const Vec3& foot, float width) const;
    std::vector<std::unique_ptr<FakeTree>>& TreesAt(int x, int z) { return fakeTrees[std::size_t(x * _side + z)]; }

    City& _city;
    const CitySettings& _settings;
    SceneObject& _cloudsRoot;
    Material& _shadow;

    int _side = 0;
    std::vector<std::vector<std::unique_ptr<FakeTree>>> fakeTrees;  // by cell
    struct Felled {
        std::unique_ptr<FakeTree> tree;  // others may still hold it
        double since = 0;
    };
    std::vector<Felled> _felled;
    WeightedRandomizer<Tree*> randomizerTrees;
    std::vector<Material*> _treeOriginalMaterials, _treeSeasonPassMaterials;  // of each kind of tree
    struct TreeRenderer {
        Link<Mesh> mesh;
        int layer = 0;
    } treeRenderer;  // of all trees
    Undergrowth _undergrowth;
    bool _areGardensShown = true;
    double _gardensChanged = -1;
    std::vector<std::unique_ptr<Cloud>> _clouds;
};
