#pragma once
#include <vector>

#include "engine/navigation/NavSource.h"

struct MeshVertex;

// The triangles that a mesh is made from, taken down so that they may be worked on beside the game.
struct NavGeometry {
    std::vector<float> points;   // x, y, z
    std::vector<int> triangles;  // three points each
    std::vector<unsigned char> areas;
    std::vector<Mat4> blockedBoxes;  // each a box of one unit
    Bounds bounds;
    NavSettings settings;

    void Add(const NavSource& source);

private:
    void AddSurface(const std::vector<MeshVertex>& vertices, const std::vector<std::uint32_t>& corners,
                    const NavSource& source);
    void TurnUp(std::size_t firstTriangle);
};
