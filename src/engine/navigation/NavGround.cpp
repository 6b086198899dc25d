/*
 * Builds a Detour navigation mesh from collected triangles by way of Recast. The triangles are
 * drawn into a grid of height spans, which is filtered down to where a walker fits; its regions
 * become outlines, then polygons, then a finer mesh for the heights, and all of that is packed
 * into a single tile. Each stage needs the result of the one before, and a failure in any of them
 * gives no ground at all.
 */
#include "engine/navigation/NavGround.h"

#include <DetourNavMesh.h>
#include <DetourNavMeshBuilder.h>
#include <Recast.h>

#include "engine/navigation/NavGeometry.h"

namespace {
constexpr float kHeightGrain = 0.02f;
constexpr int kCornersAPolygon = 6;

// Lets unique_ptr release what Recast allocated through Recast's own functions, so that every
// early return frees the stages built so far.
template <class T, void (*Free)(T*)>
struct Freer {
    void operator()(T* thing) const { Free(thing); }
};
template <class T, void (*Free)(T*)>
using Held = std::unique_ptr<T, Freer<T, Free>>;
using Heights = Held<rcHeightfield, rcFreeHeightField>;
using OpenHeights = Held<rcCompactHeightfield, rcFreeCompactHeightfield>;
using Outlines = Held<rcContourSet, rcFreeContourSet>;
using Polygons = Held<rcPolyMesh, rcFreePolyMesh>;
using Details = Held<rcPolyMeshDetail, rcFreePolyMeshDetail>;

// Turns world units into grid cells, rounding against the walker: a height of 1.75 becomes 88
// grains of 0.02 rather than 87, a climb of 0.25 becomes 12 rather than 13, and a radius of 0.5 on
// cells of 0.2 takes 3 cells. Ground that passes is thus never tighter than the settings ask.
rcConfig ConfigOf(const NavGeometry& geometry) {
    const NavSettings& s = geometry.settings;
    rcConfig c{};
    c.cs = s.grain;
    c.ch = kHeightGrain;
    c.walkableSlopeAngle = s.slope;
    c.walkableHeight = int(std::ceil(s.height / c.ch));
    c.walkableClimb = int(s.climb / c.ch);
    c.walkableRadius = int(std::ceil(s.radius / c.cs));
    c.maxEdgeLen = int(12 / c.cs);
    c.maxSimplificationError = 1;
    // Both areas are counted in cells: lone regions below the first are dropped, and those below
    // the second are merged into a neighbour where that is possible.
    c.minRegionArea = 16;
    c.mergeRegionArea = 400;
    c.maxVertsPerPoly = kCornersAPolygon;
    c.detailSampleDist = 20 * c.cs;  // the library can't do without
    c.detailSampleMaxError = c.ch;
    const Vec3 least = geometry.bounds.Min(), most = geometry.bounds.Max();
    rcVcopy(c.bmin, &least.x);
    rcVcopy(c.bmax, &most.x);
    rcCalcGridSize(c.bmin, c.bmax, c.cs, &c.width, &c.height);
    return c;
}

// Blocks the ground under a box. The footprint is its bottom face, the height range comes from all
// eight corners, so a tilted box blocks over its full height.
void MarkBlocked(rcContext& context, const Mat4& box, rcCompactHeightfield& heights) {
    float ground[12];
    Bounds bounds{TransformPoint(box, Vec3(0))};
    for (int i = 0; i < 4; ++i) {
        // Goes round the face, (-,-), (+,-), (+,+), (-,+), since Recast wants the outline of a
        // polygon and not a cross.
        const float x = i == 0 || i == 3 ? -0.5f : 0.5f, z = i < 2 ? -0.5f : 0.5f;
        const Vec3 low = TransformPoint(box, {x, -0.5f, z});
        bounds.Encapsulate(low);
        bounds.Encapsulate(TransformPoint(box, {x, 0.5f, z}));
        rcVcopy(ground + i * 3, &low.x);
    }
    // A step of height above the ground that it stands on is still the ground.
    rcMarkConvexPolyArea(&context, ground, 4, bounds.Min().y - 2 * kHeightGrain, bounds.Max().y, RC_NULL_AREA, heights);
}

OpenHeights FindWalkable(rcContext& context, const rcConfig& c, const NavGeometry& geometry) {
    const Heights solid(rcAllocHeightfield());
    if (!rcCreateHeightfield(&context, *solid, c.width, c.height, c.bmin, c.bmax, c.cs, c.ch)) return nullptr;

    // A copy, because the next call clears the area of each triangle that is too steep, and the
    // geometry is only read here.
    std::vector<unsigned char> areas = geometry.areas;
    const int points = int(geometry.points.size()) / 3, triangles = int(areas.size());
    rcClearUnwalkableTriangles(&context, c.walkableSlopeAngle, geometry.points.data(), points,
                               geometry.triangles.data(), triangles, areas.data());
    if (!rcRasterizeTriangles(&context, geometry.points.data(), points, geometry.triangles.data(), areas.data(),
                              triangles, *solid, c.walkableClimb))
        return nullptr;
    // This filter makes low obstacles such as kerbs walkable, so it comes first: the two after it
    // can still rule out spans at a ledge or under a low ceiling.
    rcFilterLowHangingWalkableObstacles(&context, c.walkableClimb, *solid);
    rcFilterLedgeSpans(&context, c.walkableHeight, c.walkableClimb, *solid);
    rcFilterWalkableLowHeightSpans(&context, c.walkableHeight, *solid);

    OpenHeights open(rcAllocCompactHeightfield());
    if (!rcBuildCompactHeightfield(&context, c.walkableHeight, c.walkableClimb, *solid, *open)) return nullptr;
    // Boxes are marked before the erosion, so that walkers keep their radius away from them just
    // as from walls.
    for (const Mat4& box : geometry.blockedBoxes) MarkBlocked(context, box, *open);
    // The erosion pulls the border in by the radius; a way can then be searched for a mere point.
    // The regions are grown from the distance field, which has to be there first.
    const bool isGood = rcErodeWalkableArea(&context, c.walkableRadius, *open) &&
                        rcBuildDistanceField(&context, *open) &&
                        rcBuildRegions(&context, *open, 0, c.minRegionArea, c.mergeRegionArea);
    return isGood ? std::move(open) : nullptr;
}

// The grid puts flat ground one grain too high.
void Lower(rcPolyMesh& polygons, rcPolyMeshDetail& details) {
    // Polygon corners are whole grains counted from this minimum, so lowering it lowers them all.
    // The detail corners are plain heights and are moved one by one.
    polygons.bmin[1] -= kHeightGrain;
    for (int i = 0; i < details.nverts; ++i) details.verts[i * 3 + 1] -= kHeightGrain;
}

std::shared_ptr<dtNavMesh> MakeGround(rcPolyMesh& polygons, const rcPolyMeshDetail& details,
                                      const NavSettings& settings) {
    // Detour's default filter passes only polygons with at least one flag set; with 0 no search
    // would find them.
    std::fill_n(polygons.flags, polygons.npolys, 1);
    dtNavMeshCreateParams p{};
    p.verts = polygons.verts;
    p.vertCount = polygons.nverts;
    p.polys = polygons.polys;
    p.polyAreas = polygons.areas;
    p.polyFlags = polygons.flags;
    p.polyCount = polygons.npolys;
    p.nvp = polygons.nvp;
    p.detailMeshes = details.meshes;
    p.detailVerts = details.verts;
    p.detailVertsCount = details.nverts;
    p.detailTris = details.tris;
    p.detailTriCount = details.ntris;
    // These three are in world units, unlike the cells in the Recast config.
    p.walkableHeight = settings.height;
    p.walkableRadius = settings.radius;
    p.walkableClimb = settings.climb;
    rcVcopy(p.bmin, polygons.bmin);
    rcVcopy(p.bmax, polygons.bmax);
    p.cs = polygons.cs;
    p.ch = polygons.ch;
    p.buildBvTree = true;

    unsigned char* tile = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&p, &tile, &size)) return nullptr;
    std::shared_ptr<dtNavMesh> ground(dtAllocNavMesh(), dtFreeNavMesh);
    // Once init succeeds, the flag makes the mesh the owner of the tile. After a failure it is
    // still ours to free.
    if (dtStatusSucceed(ground->init(tile, size, DT_TILE_FREE_DATA))) return ground;
    dtFree(tile);
    return nullptr;
}
}  // namespace

std::shared_ptr<dtNavMesh> BuildGround(const NavGeometry& geometry) {
    // Without triangles there is nothing to stand on, even if there are blocked boxes.
    if (geometry.areas.empty()) return nullptr;
    rcContext context(false);
    const rcConfig c = ConfigOf(geometry);
    const OpenHeights open = FindWalkable(context, c, geometry);
    if (!open) return nullptr;

    const Outlines outlines(rcAllocContourSet());
    const Polygons polygons(rcAllocPolyMesh());
    const Details details(rcAllocPolyMeshDetail());
    if (!rcBuildContours(&context, *open, c.maxSimplificationError, c.maxEdgeLen, *outlines) ||
        !rcBuildPolyMesh(&context, *outlines, c.maxVertsPerPoly, *polygons) || polygons->npolys == 0 ||
        !rcBuildPolyMeshDetail(&context, *polygons, *open, c.detailSampleDist, c.detailSampleMaxError, *details))
        return nullptr;
    // Has to come before the tile is made, which copies these heights.
    Lower(*polygons, *details);
    return MakeGround(*polygons, *details, geometry.settings);
}
