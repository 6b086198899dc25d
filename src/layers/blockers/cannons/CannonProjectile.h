#pragma once
#include <vector>

#include "engine/physics/RigidBody.h"
#include "engine/physics/colliders/SphereCollider.h"
#include "engine/tasks/Routine.h"
#include "pieces/layers/PieceSystemAction.h"

class Piece;
class PiecesManager;

// Flies straight on through everything, hits each piece once, and bursts at the border of the board. Until then the
// level can't be lost.
class CannonProjectile : public Component {
public:
    // Along its own up direction. One that is only for show hits nothing, and ends after a while.
    void Init(PiecesManager& piecesManager, float speed, float size, bool onlyVisual);

    FIELDS(_hitFxTemplate, _body, _myCollider)

protected:
    void FixedUpdate() override;
    void OnTriggerEnter(Collider& other) override;
    void OnDestroy() override;

private:
    void Activate(Piece& piece);
    Routine Stop(double delay);

    Link<SceneObject> _hitFxTemplate;
    Link<RigidBody> _body;
    Link<SphereCollider> _myCollider;
    PiecesManager* _piecesManager = nullptr;
    float _speed = 0;
    double _startTime = 0;
    bool _active = false;
    std::vector<int> _piecesIdAlreadyHit;
    Ref<SceneObject> _hitFX;
    Routine _stop;
    PieceSystemAction _flight;
};
