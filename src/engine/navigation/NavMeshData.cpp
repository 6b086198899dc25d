/*
 * Answers where one can stand and how to get from one point to another, using a Detour query over
 * the ground it was given last. Both questions first put a point on its nearest polygon; a way is
 * then found as a chain of polygons and drawn tight into corners. Without a query there are no
 * answers.
 */
#include "engine/navigation/NavMeshData.h"

#include <DetourNavMesh.h>
#include <DetourNavMeshQuery.h>

namespace {
constexpr int kNodes = 4096;    // that one search may look at
constexpr int kPolygons = 512;  // on one way
constexpr int kCorners = 256;

// Polygon 0 means that nothing was found in reach.
struct Foot {
    dtPolyRef polygon = 0;
    Vec3 point{0};
};

Foot Stand(const dtNavMeshQuery& query, const Vec3& point, float reach) {
    const Vec3 extents(reach);
    const dtQueryFilter everywhere;
    Foot foot;
    query.findNearestPoly(&point.x, &extents.x, &everywhere, &foot.polygon, &foot.point.x);
    return foot;
}
}  // namespace

std::optional<Vec3> NavMeshData::Nearest(const Vec3& point, float distance) const {
    if (!_query) return std::nullopt;
    const Foot foot = Stand(*_query, point, distance);
    // The search looks in a box, whose corners lie further away than the reach: a point off by 0.9
    // in x and in y is inside a box of reach 1, yet 1.27 away.
    if (!foot.polygon || glm::distance(foot.point, point) > distance) return std::nullopt;
    return foot.point;
}

void NavMeshData::FindPath(const Vec3& from, const Vec3& to, std::vector<Vec3>& corners) const {
    constexpr float kReach = 1;
    corners.clear();
    if (!_query) return;
    const Foot start = Stand(*_query, from, kReach);
    Foot goal = Stand(*_query, to, kReach);
    if (!start.polygon || !goal.polygon) return;

    const dtQueryFilter everywhere;
    dtPolyRef polygons[kPolygons];
    int count = 0;
    _query->findPath(start.polygon, goal.polygon, &start.point.x, &goal.point.x, &everywhere, polygons, &count,
                     kPolygons);
    if (count == 0) return;
    // The way ends before the goal if that can't be reached or the search hits its limits. The
    // goal is then moved to the nearest point of the last polygon reached.
    if (polygons[count - 1] != goal.polygon)
        _query->closestPointOnPoly(polygons[count - 1], &goal.point.x, &goal.point.x, nullptr);

    float found[kCorners * 3];
    int corner = 0;
    // With every border that the way crosses, so that it follows the height of the ground.
    _query->findStraightPath(&start.point.x, &goal.point.x, polygons, count, found, nullptr, nullptr, &corner, kCorners,
                             DT_STRAIGHTPATH_ALL_CROSSINGS);
    for (int i = 0; i < corner; ++i) corners.emplace_back(found[i * 3], found[i * 3 + 1], found[i * 3 + 2]);
}

void NavMeshData::Take(std::shared_ptr<dtNavMesh> ground) {
    // The query points into the old ground without owning it, so it goes first.
    _query = nullptr;
    _ground = std::move(ground);
    if (!_ground) return;
    _query = {dtAllocNavMeshQuery(), dtFreeNavMeshQuery};
    // Without a working query the mesh behaves as if it had no ground.
    if (dtStatusFailed(_query->init(_ground.get(), kNodes))) _query = nullptr;
}
