#pragma once
#include <cstdint>
#include <vector>

#include "engine/scene/DataAsset.h"

struct MeshVertex {
    Vec3 position{0};
    Vec3 normal{0, 0, -1};
    Vec2 uv{0};
    Color color;
};

// A shape of triangles: assets/meshes has a quad, a sphere, boxes and a cylinder, one unit wide; others are turned like
// a bottle on a lathe, or have points of their own.
class Mesh : public DataAsset {
public:
    std::vector<MeshVertex> vertices;
    std::vector<std::uint32_t> triangles;  // three each, clockwise seen from outside

    void Changed();  // after new vertices or triangles
    const Bounds& LocalBounds() const { return _bounds; }

    static Mesh& Quad();
    static Mesh& Octagon();  // all of the quad but its corners
    static std::unique_ptr<Mesh> Square();
    bool IsSquare() const { return _isSquare; }  // the flat one, from -0.5 to 0.5
    static std::unique_ptr<Mesh> Sphere(int rings);
    static std::unique_ptr<Mesh> RoundedBox(const Vec3& size, float radius, int steps);  // radius 0: a plain box
    // About the upright axis; the profile gives radius and height from the bottom up. The colours repeat from side to
    // side.
    static std::unique_ptr<Mesh> Turned(const std::vector<Vec2>& profile, int sides, const std::vector<Color>& colors);

    ~Mesh() override;

private:
    friend class Graphics;
    void Upload();

    Bounds _bounds;
    unsigned _array = 0, _vertexBuffer = 0, _indexBuffer = 0;
    int _life = 0, _indices = 0;
    bool _isChanged = true, _isSquare = false;
};
