#pragma once
#include <string>
#include <vector>

#include "city/grid/Place.h"
#include "engine/render/Drawable.h"
#include "engine/streams/Subscription.h"
#include "engine/tasks/Task.h"

class City;
class CitySettings;
class Template;

// A stretch of road, or a place where roads meet.
class Road : public Component {
public:
    void SetMaterial(Material* material) { _renderer->SetSharedMaterial(material); }
    void SetArms(const Vec4& paving);  // of those towards its -x, -z, +x and +z: 1 a street, less a path, 0 none

    FIELDS(_renderer)

private:
    Link<Drawable> _renderer;
};

// Lays roads along the borders of buildings, and lays them anew around each one that is added.
class RoadBuilder : public Component {
public:
    const std::vector<Ref<Road>>& Roads() const { return roads; }

    Task<> Init();
    void Build();
    void BuildAroundBuilding(const std::vector<Place*>& buildPlaces);
    void CleanUp();

    FIELDS(city, settings, roadsRoot, roadMaterial, grassMaterial, plotMaterial, grassRenderer)

protected:
    void Awake() override;
    void OnDestroy() override { _disposable.Clear(); }

private:
    // Four cells that share a corner, and how the ways that meet there are paved: towards -x, -z, +x and +z.
    struct RoadValues {
        Vec3 pos00, pos01, pos10, pos11;
        Vec4 paving;  // 1 a street, less a path, 0 none
    };
    struct Piece {
        const Template* original = nullptr;  // none: no road
        float angle = 0;                     // clockwise from above
        Vec4 arms{0};                        // how they are paved
    };

    Task<> UpdateMaterials(bool hasGraphicStyle, std::string graphicStyle);
    void BuildAt(int x, int z);
    RoadValues GetRoadValues(int x, int z) const;
    void AddRoad(const Vec4& paving, const Vec3& pos);
    Piece GetRoadPrefab(bool r1, bool r2, bool r3, bool r4) const;
    bool UpdateRoadIfNeeded(const Piece& piece, const Vec3& pos);
    void CreateRoad(const Piece& piece, const Vec3& pos);

    Link<City> city;
    Link<CitySettings> settings;
    Link<SceneObject> roadsRoot;
    Link<Material> roadMaterial, grassMaterial;  // without a season
    Link<Material> plotMaterial;                 // of the ground around all houses; takes the season's look itself
    Link<Drawable> grassRenderer;
    std::vector<Ref<Road>> roads;
    std::vector<Vec3> roadPos;  // of each of them
    Material* _roadMaterial = nullptr;
    Subscriptions _disposable;
};
