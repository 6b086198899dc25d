#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/render/Material.h"
#include "engine/tasks/Task.h"

class City;
class CitySettings;
class Place;

// A number from 0 to 1 that belongs to a cell, the same at every visit; which tells several of them apart.
float ShareOf(int x, int z, int which);

// Flowers, bushes, stones and ponds on land where nothing is built: a small garden on every free cell, and one here and
// there among the trees. They are in nobody's way.
class Undergrowth : public Object {
public:
    struct Plant {
        int kind = 0;
        bool isPond = false;
        Vec3 foot{0};
        Mat4 place{1};  // of its picture
    };

    void Grow(const City& city, const CitySettings& settings);
    Task<> Dress(const CitySettings& settings, bool hasGraphicStyle, std::string graphicStyle);  // as the season wants

    std::span<const Plant> On(const Place& place, bool isAmongTrees) const;
    Material& LookOf(const Plant& plant) const { return *_looks[std::size_t(plant.kind)]; }

private:
    static std::vector<Plant> GardenOf(const CitySettings& settings, const Vec3& middle, int x, int z);

    int _side = 0;
    std::vector<std::vector<Plant>> _gardens;  // by cell
    std::vector<Material*> _looks;             // of each kind
};
