/*
 * Passes the questions of walkers on to the mesh registered last and answers with nothing when
 * there is none. A shared counter goes up with each change of ground, so walkers can compare
 * numbers instead of being told.
 */
#include "engine/navigation/NavMesh.h"

#include "engine/navigation/NavMeshBuilder.h"

void NavMesh::Register(NavMeshData& mesh) {
    _current = mesh;
    ++_changes;
}

void NavMesh::Unregister(NavMeshData& mesh) {
    // A mesh that was already replaced must not take its successor away.
    if (_current != &mesh) return;
    _current = nullptr;
    ++_changes;
}

std::optional<Vec3> NavMesh::Nearest(const Vec3& point, float distance) {
    return _current ? _current->Nearest(point, distance) : std::nullopt;
}

void NavMesh::FindPath(const Vec3& from, const Vec3& to, std::vector<Vec3>& corners) {
    corners.clear();
    if (_current) _current->FindPath(from, to, corners);
}

void NavMesh::BeginFrame() {
    // The 17th walker that asks within a frame has to wait for the next.
    constexpr int kTurns = 16;
    _turnsLeft = kTurns;
    NavMeshBuilder::Poll();
}

void NavMesh::Close() {
    NavMeshBuilder::Close();
    _current = nullptr;
}

void NavMesh::TellChanged(const NavMeshData& mesh) {
    if (_current == &mesh) ++_changes;
}
