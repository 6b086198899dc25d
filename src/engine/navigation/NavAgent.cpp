/*
 * Moves an object along the corners of a way over the current navigation mesh. Each update first
 * makes sure that the agent stands on the ground, then looks for a way if one is due, then walks
 * and turns. The agent keeps its own place and compares it with the object's to notice when
 * somebody else moved it; the mesh's change counter tells it when ground or way are out of date.
 */
#include "engine/navigation/NavAgent.h"

#include "engine/navigation/NavMesh.h"
#include "engine/scene/SceneObject.h"

REGISTER_COMPONENT(NavAgent);

namespace {
constexpr float kStep = 0.5f;       // how far from the mesh it may be put and still stand on it
constexpr float kWayOut = 5;        // the same when the ground was taken from under its feet
constexpr float kMoved = 0.01f;     // further than this, somebody else moved the object
constexpr int kUsualCorners = 128;  // of a way: room for them is there before it is needed
}  // namespace

void NavAgent::SetDestination(const Vec3& point) {
    _destination = point;
    _isSent = _isPending = true;
}

float NavAgent::RemainingDistance() const {
    float distance = 0;
    Vec3 from = _place;
    for (std::size_t i = _next; i < _corners.size(); ++i) {
        distance += glm::distance(from, _corners[i]);
        from = _corners[i];
    }
    return distance;
}

void NavAgent::OnEnable() {
    _corners.reserve(kUsualCorners);
    StandOnMesh(kStep);
}

void NavAgent::OnDisable() {
    _isOnMesh = _isPending = _isSent = false;
    _corners.clear();
    _next = 0;
}

void NavAgent::Update() {
    if (!_movesObject) return;
    CheckGround();
    if (!_isOnMesh) return;
    // The turn is asked for last, so that only agents that need a way use one up. Without a turn
    // the agent tries again in the next frame and follows its old corners until then.
    if (_isSent && (_isPending || _groundOfPath != NavMesh::Changes()) && NavMesh::TakeTurn()) FindPath();
    // With 3 units to go and a stopping distance of 0.5 it walks 2.5 at most.
    const float left = RemainingDistance() - _stoppingDistance;
    if (left > 0) Walk(std::min(_speed * Clock::Delta(), left));
}

void NavAgent::StandOnMesh(float reach) {
    _groundKnown = NavMesh::Changes();
    const auto ground = NavMesh::Nearest(Owner().Position(), reach);
    _isOnMesh = ground.has_value();
    _place = ground.value_or(Owner().Position());
    if (_isOnMesh && _movesObject) Owner().SetPosition(_place);
}

void NavAgent::CheckGround() {
    // New ground needs no pending flag: Update sees by the counter that the way is older than the
    // ground.
    if (_isOnMesh && _groundKnown != NavMesh::Changes()) return StandOnMesh(kWayOut);
    if (_isOnMesh && glm::distance(Owner().Position(), _place) < kMoved) return;
    StandOnMesh(kStep);
    _isPending = _isSent;
}

void NavAgent::FindPath() {
    NavMesh::FindPath(_place, _destination, _corners);
    _next = 0;
    _isPending = false;
    _groundOfPath = NavMesh::Changes();
}

void NavAgent::Walk(float distance) {
    const Vec3 start = _place;
    // One step may pass several corners: of 3 units, 1 reaches the first corner and the other 2 go
    // towards the next.
    while (_next < _corners.size() && distance > 0) {
        const float toCorner = glm::distance(_place, _corners[_next]);
        _place = MoveTowards(_place, _corners[_next], distance);
        if (toCorner > distance) break;
        distance -= toCorner;
        ++_next;
    }
    TurnTo(_place - start);
    Owner().SetPosition(_place);
}

void NavAgent::TurnTo(const Vec3& direction) {
    // A step straight up or down has no heading, so the object keeps the one it has.
    if (std::abs(direction.x) + std::abs(direction.z) < 1e-5f) return;
    const Quat wanted = Euler(0, glm::degrees(std::atan2(direction.x, direction.z)), 0);
    Owner().SetRotation(Slerp(Owner().Rotation(), wanted, _turnSpeed * Clock::Delta()));
}
