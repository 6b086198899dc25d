#pragma once
#include <vector>

#include "engine/scene/Component.h"

// Walks its object over the navigation mesh to where it is sent, around whatever stands in the way. While it is
// disabled it forgets where it was going.
class NavAgent : public Component {
public:
    float Speed() const { return _speed; }  // world units a second
    void SetSpeed(float speed) { _speed = speed; }
    float StoppingDistance() const { return _stoppingDistance; }

    // Whether it moves and turns the object; else it waits, wherever others put the object meanwhile.
    void SetMovesObject(bool moves) { _movesObject = moves; }

    bool IsOnMesh() const { return _isOnMesh; }

    void SetDestination(const Vec3& point);
    const Vec3& Destination() const { return _destination; }
    bool IsPathPending() const { return _isPending; }
    float RemainingDistance() const;  // along the way; 0 without one

    FIELDS((_speed, "speed"), (_stoppingDistance, "stoppingDistance"), (_movesObject, "movesObject"),
           (_turnSpeed, "turnSpeed"))

protected:
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;

private:
    void StandOnMesh(float reach);
    void CheckGround();
    void FindPath();
    void Walk(float distance);
    void TurnTo(const Vec3& direction);

    float _speed = 1, _stoppingDistance = 0.05f;
    float _turnSpeed = 10;  // how quickly it turns to where it goes
    bool _movesObject = true;

    bool _isOnMesh = false, _isPending = false, _isSent = false;
    Vec3 _destination{0}, _place{0};
    std::uint64_t _groundKnown = 0, _groundOfPath = 0;
    std::vector<Vec3> _corners;  // of its way; those before _next lie behind it
    std::size_t _next = 0;
};
