#include "city/scenery/Undergrowth.h"

#include "city/grid/City.h"
#include "city/grid/Place.h"
#include "city/scenery/StyledMaterial.h"
#include "city/settings/CitySettings.h"

float ShareOf(int x, int z, int which) {
    std::uint32_t mixed =
        std::uint32_t(x) * 73856093u ^ std::uint32_t(z) * 19349663u ^ std::uint32_t(which) * 83492791u;
    mixed = (mixed ^ mixed >> 16) * 0x7feb352du;
    mixed = (mixed ^ mixed >> 15) * 0x846ca68bu;
    return float((mixed ^ mixed >> 16) & 0xffff) / 0xffff;
}

namespace {
int KindOf(const std::vector<PlantKind>& kinds, float share) {
    int sum = 0;
    for (const PlantKind& kind : kinds) sum += kind.weight;
    float rest = share * float(sum);
    for (std::size_t i = 0; i < kinds.size(); ++i)
        if ((rest -= float(kinds[i].weight)) < 0) return int(i);
    return int(kinds.size()) - 1;
}
}  // namespace

void Undergrowth::Grow(const City& city, const CitySettings& settings) {
    _side = settings.size;
    _gardens.clear();
    for (int x = 0; x < _side; ++x)
        for (int z = 0; z < _side; ++z) _gardens.push_back(GardenOf(settings, city.GetWorldPosition(x, z), x, z));
}

// One plant in each quarter, well away from the roads that may run along the cell; the first stands before the cell's
// tree.
std::vector<Undergrowth::Plant> Undergrowth::GardenOf(const CitySettings& settings, const Vec3& middle, int x, int z) {
    constexpr Vec2 kQuarters[] = {{1, -1}, {-1, -1}, {1, 1}, {-1, 1}};
    constexpr float kGrows = 0.45f;
    const Quat upright = Euler(40, -45, 0);
    std::vector<Plant> garden;
    if (settings.plants.empty()) return garden;
    for (int i = 0; i < 4; ++i) {
        const auto share = [&](int which) { return ShareOf(x, z, 10 * (i + 1) + which); };
        if (share(0) > kGrows) continue;
        const int kind = KindOf(settings.plants, share(1));
        const PlantKind& look = settings.plants[std::size_t(kind)];
        const float size = look.size * (0.85f + 0.3f * share(4));
        const Vec3 scale(share(5) < 0.5f ? -size : size, size, 1);
        if (look.isPond && i == 0) return {Plant{kind, true, middle, Placement(middle, upright, scale)}};
        if (look.isPond) continue;
        const Vec2 aside = kQuarters[i] * (0.12f + 0.13f * Vec2(share(2), share(3))) * settings.gridSize;
        const Vec3 foot = middle + Vec3(aside.x, 0, aside.y);
        garden.push_back({kind, false, foot, Placement(foot + upright * Vec3(0, size * 0.46f, 0), upright, scale)});
    }
    return garden;
}

Task<> Undergrowth::Dress(const CitySettings& settings, bool hasGraphicStyle, std::string graphicStyle) {
    std::vector<Material*> looks;
    for (const PlantKind& kind : settings.plants) looks.push_back(kind.look.Get());
    if (hasGraphicStyle) looks = co_await LoadStyledMaterials(std::move(looks), std::move(graphicStyle));
    _looks = std::move(looks);
}

std::span<const Undergrowth::Plant> Undergrowth::On(const Place& place, bool isAmongTrees) const {
    constexpr float kAmongTrees = 0.3f;
    if (_gardens.empty() || _looks.empty() || !place.CanAddReward()) return {};
    const std::span<const Plant> garden = _gardens[std::size_t(place.X * _side + place.Z)];
    if (!isAmongTrees) return garden;
    return garden.first(std::min<std::size_t>(garden.size(), ShareOf(place.X, place.Z, 0) < kAmongTrees));
}
