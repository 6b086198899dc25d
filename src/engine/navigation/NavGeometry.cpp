/*
 * Gathers sources of many kinds into one list of triangles in world space, with an area for each
 * triangle, and a separate list of blocked boxes. Surfaces are brought to a common order of
 * corners on the way in, because the mesh build judges by that order which side of a triangle is
 * up.
 */
#include "engine/navigation/NavGeometry.h"

#include <Recast.h>

#include "engine/render/surfaces/Mesh.h"

namespace {
// The upper side of a box, which is all that feet can reach.
void AddTop(const Vec3& size, std::vector<MeshVertex>& vertices, std::vector<std::uint32_t>& triangles) {
    const Vec3 half = size / 2.f;
    for (const Vec2& side : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, 1), Vec2(1, -1)})
        vertices.push_back({.position = half * Vec3(side.x, 1, side.y), .normal = {0, 1, 0}});
    // In this order both triangles look upwards.
    triangles = {0, 1, 2, 0, 2, 3};
}

// Whether its corners run the other way round than its surface looks.
bool IsTurned(const MeshVertex& a, const MeshVertex& b, const MeshVertex& c) {
    return glm::dot(glm::cross(b.position - a.position, c.position - a.position), a.normal) < 0;
}
}  // namespace

void NavGeometry::Add(const NavSource& source) {
    if (source.mesh) return AddSurface(source.mesh->vertices, source.mesh->triangles, source);
    if (source.area != NavSource::Walkable) {
        // A blocked box adds no triangles. It is kept as a matrix that stretches a unit box to its
        // size and place, and is cut out of the ground later.
        blockedBoxes.push_back(source.place * Placement(Vec3(0), kNoRotation, source.boxSize));
        return;
    }
    std::vector<MeshVertex> vertices;
    std::vector<std::uint32_t> corners;
    AddTop(source.boxSize, vertices, corners);
    AddSurface(vertices, corners, source);
}

void NavGeometry::AddSurface(const std::vector<MeshVertex>& vertices, const std::vector<std::uint32_t>& corners,
                             const NavSource& source) {
    // A point is three floats: with 12 floats stored, the new vertices start at index 4.
    const int first = int(points.size()) / 3;
    // Counts corner indices, not triangles. TurnUp starts here and so leaves earlier sources as
    // they are.
    const std::size_t firstTriangle = triangles.size();
    for (const MeshVertex& vertex : vertices) {
        const Vec3 point = TransformPoint(source.place, vertex.position);
        points.insert(points.end(), {point.x, point.y, point.z});
    }
    // Mirroring reverses the order of corners. On a triangle that already runs against its normal
    // the two cancel out, and nothing is swapped.
    const bool isMirrored = glm::determinant(glm::mat3(source.place)) < 0;
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
        const std::uint32_t a = corners[i], b = corners[i + 1], c = corners[i + 2];
        const bool isFlipped = isMirrored != IsTurned(vertices[a], vertices[b], vertices[c]);
        triangles.insert(triangles.end(),
                         {first + int(a), first + int(isFlipped ? c : b), first + int(isFlipped ? b : c)});
        areas.push_back(source.area == NavSource::Walkable ? RC_WALKABLE_AREA : RC_NULL_AREA);
    }
    TurnUp(firstTriangle);
}

// A sheet is walked on from above, whichever side of it is its face: on the screen both look the same.
void NavGeometry::TurnUp(std::size_t firstTriangle) {
    const auto corner = [this](int i) { return Vec3(points[i * 3], points[i * 3 + 1], points[i * 3 + 2]); };
    for (std::size_t i = firstTriangle; i < triangles.size(); i += 3) {
        const Vec3 a = corner(triangles[i]), b = corner(triangles[i + 1]), c = corner(triangles[i + 2]);
        // One triangle that looks up is enough to leave the whole surface alone, so a closed body
        // keeps its underside. Only a surface without any is turned over as a whole.
        if (glm::cross(b - a, c - a).y > 0) return;
    }
    for (std::size_t i = firstTriangle; i < triangles.size(); i += 3) std::swap(triangles[i + 1], triangles[i + 2]);
}
