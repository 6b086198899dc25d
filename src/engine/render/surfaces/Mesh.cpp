/*
 * Builds meshes, from asset files or from formulas, and brings them to the graphics processor. The
 * maker registered for Mesh reads a JSON file and picks a builder by its shape; a shape it doesn't
 * know falls through to the points and triangles in the file itself. The builders fill vertices
 * and triangles and then call Changed, which measures the bounds and marks the buffers as out of
 * date. Upload sends the data later, and again only after a change or when Gpu::Knows no longer
 * accepts the buffers.
 */
#include "engine/render/surfaces/Mesh.h"

#include "engine/assets/Assets.h"
#include "engine/render/gpu/Shader.h"

namespace {
// A shape with its measures, or {"vertices": [[x, y, z, u, v], …], "triangles": [0, 1, 2, …]}.
struct MeshFile {
    std::string shape;  // "quad", "sphere", "box", "cylinder" or "turned"
    Vec3 size{1};
    float radius = 0;
    float taper = 0;  // by how much of its width a box is narrower above than below: the stones of an arch
    std::vector<Vec2> profile;
    int sides = 24;
    std::vector<Color> colors;
    std::vector<std::array<float, 5>> vertices;
    std::vector<std::uint32_t> triangles;
    FIELDS(shape, size, radius, taper, profile, sides, colors, vertices, triangles)
};

// The taper scales x by the height above the middle: with 0.2 the top gets 1 - 0.2 * 0.5 = 0.9 of
// the width and the bottom 1.1. RoundedBox has already measured the bounds, so Changed has to run
// again.
std::unique_ptr<Mesh> MakeBox(const MeshFile& file) {
    auto mesh = Mesh::RoundedBox(file.size, file.radius, 2);
    if (file.taper == 0) return mesh;
    for (MeshVertex& vertex : mesh->vertices) vertex.position.x *= 1 - file.taper * vertex.position.y / file.size.y;
    mesh->Changed();
    return mesh;
}

// The points in the file bring no normals, so they all get the one towards -z, like the flat quad.
// A single corner number out of range discards the whole mesh, because drawing it would read past
// the vertices.
std::unique_ptr<Mesh> MeshFromData(const std::string& name, const MeshFile& file) {
    auto mesh = std::make_unique<Mesh>();
    for (const auto& v : file.vertices) mesh->vertices.push_back({{v[0], v[1], v[2]}, {0, 0, -1}, {v[3], v[4]}, {}});
    for (const std::uint32_t corner : file.triangles)
        if (corner >= mesh->vertices.size()) {
            Log::Error(fmt::format("{}: a triangle names corner {} of {}", name, corner, mesh->vertices.size()));
            return nullptr;
        }
    // One or two corners left over at the end make no triangle and are dropped: of 7 numbers 6
    // stay.
    mesh->triangles.assign(file.triangles.begin(), file.triangles.end() - file.triangles.size() % 3);
    mesh->Changed();
    return mesh;
}

std::unique_ptr<DataAsset> MakeMesh(const std::string& name) {
    const auto data = Assets::ReadJson(name);
    MeshFile file;
    if (!data || !ReadFields(file, *data)) return nullptr;
    if (file.shape == "quad") return Mesh::Square();
    if (file.shape == "sphere") return Mesh::Sphere(24);
    if (file.shape == "box") return MakeBox(file);
    // The profile runs from the middle of the floor outwards, up the wall and back to the middle
    // of the lid, so both ends are closed. Its right angles stay sharp, since normals at 90
    // degrees have a dot product of 0.
    if (file.shape == "cylinder") return Mesh::Turned({{0, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {0, 0.5f}}, 32, {});
    if (file.shape == "turned") return Mesh::Turned(file.profile, file.sides, file.colors);
    return MeshFromData(name, file);
}
REGISTER_ASSET_MAKER(Mesh, MakeMesh);
}  // namespace

// Shared by all callers and never destroyed: the pointer is released from its owner, so no
// destructor calls OpenGL while the program ends.
Mesh& Mesh::Quad() {
    static Mesh* const quad = Square().release();
    return *quad;
}

Mesh& Mesh::Octagon() {
    static Mesh* const octagon = [] {
        auto* mesh = new Mesh;
        for (std::uint32_t i = 0; i < 8; ++i) {
            // The corners sit at 22.5 degrees, 67.5 and so on. They must be 0.5 / cos(22.5°) =
            // 0.541 from the middle for the flat sides to touch those of the quad: the first is at
            // (0.207, 0.5).
            const float turn = kPi * (float(i) + 0.5f) / 4, reach = 0.5f / std::cos(kPi / 8);
            const Vec2 at = Vec2(std::sin(turn), std::cos(turn)) * reach;
            mesh->vertices.push_back({Vec3(at, 0), {0, 0, -1}, at + 0.5f, {}});
            // A fan round corner 0: from the third corner on, each adds one triangle, six in all.
            if (i >= 2) mesh->triangles.insert(mesh->triangles.end(), {0, i - 1, i});
        }
        mesh->Changed();
        return mesh;
    }();
    return *octagon;
}

std::unique_ptr<Mesh> Mesh::Square() {
    auto mesh = std::make_unique<Mesh>();
    for (int i = 0; i < 4; ++i) {
        // Goes round the square: (0, 0), (1, 0), (1, 1), (0, 1).
        const Vec2 uv(i == 1 || i == 2, i >= 2);
        mesh->vertices.push_back({Vec3(uv - 0.5f, 0), {0, 0, -1}, uv, {}});
    }
    mesh->triangles = {0, 2, 1, 0, 3, 2};
    mesh->Changed();
    // Has to come after Changed, which clears the flag so that an edited square counts as an
    // ordinary mesh.
    mesh->_isSquare = true;
    return mesh;
}

// Names that Gpu::Knows doesn't accept are left alone: either nothing was uploaded, or the numbers
// may by now belong to other objects.
Mesh::~Mesh() {
    if (!Gpu::Knows(_array, _life)) return;
    glDeleteVertexArrays(1, &_array);
    const unsigned buffers[] = {_vertexBuffer, _indexBuffer};
    glDeleteBuffers(2, buffers);
}

void Mesh::Changed() {
    _isChanged = true;
    _isSquare = false;
    if (vertices.empty()) {
        _bounds = {};
        return;
    }
    // Begins at the first vertex and not at the origin, which would otherwise be counted in even
    // for a shape that lies far from it.
    _bounds = {vertices[0].position, Vec3(0)};
    for (const MeshVertex& vertex : vertices) _bounds.Encapsulate(vertex.position);
}

// Leaves the vertex array bound after sending, but returns early without binding it, so callers
// can't rely on the binding.
void Mesh::Upload() {
    if (!_isChanged && Gpu::Knows(_array, _life)) return;
    if (!Gpu::Knows(_array, _life)) {
        glGenVertexArrays(1, &_array);
        glGenBuffers(1, &_vertexBuffer);
        glGenBuffers(1, &_indexBuffer);
        _life = Gpu::Life();
    }
    // The vertex array must be bound first: it remembers the index buffer, and for each attribute
    // the buffer that is bound to GL_ARRAY_BUFFER when the attribute is described.
    glBindVertexArray(_array);
    glBindBuffer(GL_ARRAY_BUFFER, _vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof(MeshVertex), vertices.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indexBuffer);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, triangles.size() * sizeof(triangles[0]), triangles.data(), GL_STATIC_DRAW);
    const auto describe = [](int place, int parts, std::size_t offset) {
        glEnableVertexAttribArray(place);
        // With a buffer bound, OpenGL takes this pointer as a distance in bytes from the buffer's
        // start.
        glVertexAttribPointer(place, parts, GL_FLOAT, GL_FALSE, sizeof(MeshVertex), reinterpret_cast<void*>(offset));
    };
    describe(Shader::Position, 3, offsetof(MeshVertex, position));
    describe(Shader::Normal, 3, offsetof(MeshVertex, normal));
    describe(Shader::Uv, 2, offsetof(MeshVertex, uv));
    describe(Shader::VertexColor, 4, offsetof(MeshVertex, color));
    // How many indices the buffer holds, which stays true while triangles is edited before the
    // next upload.
    _indices = int(triangles.size());
    _isChanged = false;
}

// Rings run from the bottom pole to the top. The last column repeats the places of the first with
// u = 1 instead of 0, or the picture would run backwards across the seam: 24 rings make 25 * 49 =
// 1225 vertices.
std::unique_ptr<Mesh> Mesh::Sphere(int rings) {
    auto mesh = std::make_unique<Mesh>();
    const int sides = rings * 2;
    for (int ring = 0; ring <= rings; ++ring)
        for (int side = 0; side <= sides; ++side) {
            const float up = kPi * ring / rings, around = 2 * kPi * side / sides;
            const Vec3 normal(std::sin(up) * std::sin(around), -std::cos(up), -std::sin(up) * std::cos(around));
            mesh->vertices.push_back({normal * 0.5f, normal, {float(side) / sides, float(ring) / rings}, {}});
        }
    for (int ring = 0; ring < rings; ++ring)
        for (int side = 0; side < sides; ++side) {
            // a and a + 1 lie on this ring, b and b + 1 above them, one row of sides + 1 vertices
            // further on.
            const std::uint32_t a = ring * (sides + 1) + side, b = a + sides + 1;
            for (const std::uint32_t corner : {a, b, b + 1, a, b + 1, a + 1}) mesh->triangles.push_back(corner);
        }
    mesh->Changed();
    return mesh;
}

// Each side is a grid whose points are pulled onto the rounded surface.
std::unique_ptr<Mesh> Mesh::RoundedBox(const Vec3& size, float radius, int steps) {
    auto mesh = std::make_unique<Mesh>();
    // The core is the box without its rounding, and the surface lies radius away from it. Keep the
    // radius within half the shortest side: beyond that the core stops at zero and the shape
    // outgrows its size.
    const Vec3 half = size / 2.f, core = glm::max(half - radius, Vec3(0));
    const Vec3 sides[6] = {{1, 0, 0}, {-1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}, {0, 0, -1}};
    const int points = radius > 0 ? steps * 2 + 2 : 2;  // half of them round each edge
    for (const Vec3& out : sides) {
        const Vec3 up = out.y != 0 ? Vec3(0, 0, out.y) : Vec3(0, 1, 0);
        const Vec3 right = glm::cross(out, up) * -1.f;
        const auto first = std::uint32_t(mesh->vertices.size());
        const auto along = [&](int i, const Vec3& axis) {
            const float whole = std::abs(glm::dot(half, axis)), straight = std::abs(glm::dot(core, axis));
            if (radius <= 0) return i == 0 ? -whole : whole;
            // The second half mirrors the first: points 0 to 5 have the steps 0, 1, 2, 2, 1, 0.
            const int step = i < points / 2 ? i : points - 1 - i;
            // The tangent gives equal steps of angle as seen from the core: with 2 steps the bend
            // is radius times 1, 0.41 and 0, for 45, 22.5 and 0 degrees. A side covers 45 degrees
            // of its rounded edge, its neighbour the other 45.
            const float bend = radius * std::tan(kPi / 4 * (1 - float(step) / steps));
            return i < points / 2 ? -straight - bend : straight + bend;
        };
        for (int y = 0; y < points; ++y)
            for (int x = 0; x < points; ++x) {
                const Vec3 flat = out * std::abs(glm::dot(half, out)) + right * along(x, right) + up * along(y, up);
                const Vec3 center = glm::clamp(flat, -core, core);
                // Without a radius, flat and center are the same point and there is nothing to
                // normalize, so the direction of the side serves.
                const Vec3 normal = radius > 0 ? glm::normalize(flat - center) : out;
                const Vec2 uv(glm::dot(flat, right) / std::abs(glm::dot(size, right)) + 0.5f,
                              glm::dot(flat, up) / std::abs(glm::dot(size, up)) + 0.5f);
                mesh->vertices.push_back({radius > 0 ? center + normal * radius : flat, normal, uv, {}});
            }
        for (int y = 0; y + 1 < points; ++y)
            for (int x = 0; x + 1 < points; ++x) {
                const std::uint32_t a = first + y * points + x, b = a + points;
                for (const std::uint32_t corner : {a, b, b + 1, a, b + 1, a + 1}) mesh->triangles.push_back(corner);
            }
    }
    mesh->Changed();
    return mesh;
}

namespace {
// Outwards from each end of each part of the profile; where two parts meet at a small angle the surface is round.
std::vector<std::array<Vec2, 2>> NormalsOf(const std::vector<Vec2>& profile) {
    constexpr float kRound = 0.7f;
    std::vector<std::array<Vec2, 2>> normals;
    for (std::size_t i = 0; i + 1 < profile.size(); ++i) {
        // Neighbouring points must differ, since a part without length has no direction. A part
        // that goes straight up, (0, 1), gets the normal (1, 0), away from the axis.
        const Vec2 along = glm::normalize(profile[i + 1] - profile[i]), out(along.y, -along.x);
        normals.push_back({out, out});
        if (i == 0 || glm::dot(normals[i - 1][0], out) < kRound) continue;
        normals[i - 1][1] = normals[i][0] = glm::normalize(normals[i - 1][0] + out);
    }
    return normals;
}
}  // namespace

// Sides share no vertices, since neighbours may differ in colour: the cylinder with 32 sides and 3
// parts has 32 * 3 * 4 = 384. A profile of fewer than two points has no parts and gives an empty
// mesh.
std::unique_ptr<Mesh> Mesh::Turned(const std::vector<Vec2>& profile, int sides, const std::vector<Color>& colors) {
    auto mesh = std::make_unique<Mesh>();
    const std::vector<std::array<Vec2, 2>> normals = NormalsOf(profile);
    for (int side = 0; side < sides; ++side) {
        const Color color = colors.empty() ? Color() : colors[side % colors.size()];
        for (std::size_t part = 0; part < normals.size(); ++part) {
            const auto first = std::uint32_t(mesh->vertices.size());
            for (int corner = 0; corner < 4; ++corner) {
                // Odd corners lie on the far edge of the side, and corners 2 and 3 at the upper
                // end of the part: corner 3 is at side + 1 and end 1.
                const float around = float(side + corner % 2) / float(sides);
                const int end = corner / 2;
                const auto turn = [around](const Vec2& point) {
                    return Vec3(point.x * std::sin(2 * kPi * around), point.y, -point.x * std::cos(2 * kPi * around));
                };
                // v counts parts and not lengths: of 3 parts each takes a third of the picture,
                // however short it is.
                const Vec2 uv(around, float(part + end) / float(normals.size()));
                mesh->vertices.push_back({turn(profile[part + end]), turn(normals[part][end]), uv, color});
            }
            for (const int corner : {0, 2, 3, 0, 3, 1}) mesh->triangles.push_back(first + corner);
        }
    }
    mesh->Changed();
    return mesh;
}
