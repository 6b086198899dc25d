#pragma once
#include "pieces/PieceBehavior.h"

class HapticManager;

// Lets the phone buzz when a piece hits something, not too often for the same thing.
class PieceHapticCollisionBehavior : public PieceBehavior {
public:
    void AddHaptic(const Contact& contact);

    FIELDS(_hapticTimeBetweenCollisions, _sqrBallVelocityForCollision)

protected:
    void OnInit() override;
    void OnPieceStateChanged() override;
    void OnUpdate() override;
    void OnCollision(const Contact& contact) override;

private:
    struct CollisionInfo {
        Ref<SceneObject> gameObject;
        float time;  // until it may buzz again
    };

    float _hapticTimeBetweenCollisions = 0.5f, _sqrBallVelocityForCollision = 2;
    bool _isFalling = false;  // since it was shot, without a touch
    HapticManager* _hapticManager = nullptr;
    std::vector<CollisionInfo> _collisionInfos;
};
