/*
 * Draws the outlines from the main physics world as one flat mesh. Update switches the view by key
 * and the script command sets the same static flag; while it is on, LateUpdate rebuilds the mesh
 * from the current outlines and draws it.
 */
#include "core/util/Layers.h"
#include "debug/Cheats.h"
#include "driver/Driver.h"
#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/render/Graphics.h"

// Draws over the board what the physics sees of it: all colliders and joints. F2 shows them to testers, and the line
// "shapes on" to scripts.
class PhysicsOutlines : public Component {
public:
    // Static, so that the script command can set it without finding the component.
    static inline bool AreShown = false;

protected:
    void Update() override {
        if (Cheats::AreAllowed() && Input::WasKeyPressed("F2")) AreShown = !AreShown;
    }
    void LateUpdate() override {
        if (!AreShown) return;
        _mesh.vertices.clear();
        _mesh.triangles.clear();
        for (const auto& [from, to] : PhysicsWorld::Main().Outlines()) AddLine(Vec2(from), Vec2(to));
        _mesh.Changed();
        Graphics::DrawMesh(_mesh, Mat4(1), *Assets::Get<Material>("materials/plain"), Layers::PIECE_INT, kColor);
    }

private:
    static constexpr float kHalfWidth = 0.012f;
    static constexpr Color kColor{1, 0, 0.6f, 1};

    void AddLine(const Vec2& from, const Vec2& to) {
        // A line without length has no direction, and normalizing it would give corners that are
        // not numbers.
        if (from == to) return;
        // For a line from (0, 0) to (1, 0) the side is (0, 0.012), which makes a strip 0.024 wide.
        const Vec2 way = glm::normalize(to - from), side = Vec2(-way.y, way.x) * kHalfWidth;
        const auto first = std::uint32_t(_mesh.vertices.size());
        for (const Vec2& corner : {from - side, from + side, to + side, to - side})
            _mesh.vertices.push_back({.position = {corner, 0}, .color = kColor});
        // The two triangles of a strip are listed in both windings, so that it shows from either
        // side. Indices count from the strip's own first corner: the second strip starts at 4.
        for (const std::uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u, 0u, 2u, 1u, 0u, 3u, 2u})
            _mesh.triangles.push_back(first + corner);
    }

    Mesh _mesh;
};

REGISTER_COMPONENT(PhysicsOutlines);

namespace {
void ShowShapes(Driver& driver, const ScriptLine& line) {
    PhysicsOutlines::AreShown = line.Flag(1);
    driver.PassFrame();
}
COMMAND("shapes", "on|off", ShowShapes);
}  // namespace
