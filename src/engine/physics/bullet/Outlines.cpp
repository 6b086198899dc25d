#include "engine/physics/bullet/Simulation.h"

// What the physics sees, as lines, for developers.
namespace {
struct Lines : btIDebugDraw {
    std::vector<std::pair<Vec3, Vec3>> all;
    void drawLine(const btVector3& a, const btVector3& b, const btVector3&) override {
        all.emplace_back(Vec3(a.x(), a.y(), a.z()), Vec3(b.x(), b.y(), b.z()));
    }
    void drawContactPoint(const btVector3&, const btVector3&, btScalar, int, const btVector3&) override {}
    void reportErrorWarning(const char*) override {}
    void draw3dText(const btVector3&, const char*) override {}
    void setDebugMode(int) override {}
    int getDebugMode() const override { return DBG_DrawWireframe | DBG_DrawConstraints; }
};
}  // namespace

std::vector<std::pair<Vec3, Vec3>> PhysicsWorld::Outlines() {
    Lines lines;
    _simulation->world.setDebugDrawer(&lines);
    _simulation->world.debugDrawWorld();
    _simulation->world.setDebugDrawer(nullptr);
    return std::move(lines.all);
}
