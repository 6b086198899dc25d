#pragma once
#include <functional>
#include <vector>

#include "engine/physics/RigidBody.h"

class Piece;
class PieceCollider;

// The body of a piece, and the few states that it goes through: at rest on the board, waiting in the launcher, falling,
// held by an animation, shown in the interface.
class PiecePhysics : public Component {
public:
    using ContactHandler = std::function<void(const Contact&)>;

    // --- its parts and place
    SceneObject& Transform() const { return Owner(); }
    Vec3 Position() const { return Owner().Position(); }
    Quat Rotation() const { return Owner().Rotation(); }
    Vec3 Scale() const { return Owner().WorldScale(); }
    ::PieceCollider* PieceCollider() const { return _pieceCollider.Get(); }
    ::RigidBody* RigidBody() const { return _rigidBody.Get(); }
    float PieceMass() const { return _rigidBody->Mass(); }
    void SetPieceMass(float mass) { _rigidBody->SetMass(mass); }
    Vec3 Velocity() const { return _rigidBody->Velocity(); }
    float Drag() const { return _drag; }  // its own, in the air
    float AngularDrag() const { return _angularDrag; }
    bool MinVelocityForRotation() const { return _minVelocityForRotation; }

    // --- its states
    void Init(Piece& piece, ContactHandler onBegin, ContactHandler onStay, ContactHandler onEnd);
    void Reset(float drag, float angularDrag);
    void Idle();
    void InShooter();
    void Shoot(const Vec3& startVelocity);
    void InitForUi();
    void ResetFromUi();
    void Lock(int layer);
    void Unlock();
    void PrepareForPreviewInSpawner(bool randomStartRotation);
    void PrepareForSpawnFromSpawner(float angularDrag, const Vec3& startVelocity);
    void EnterLoadingState();
    void ExitLoadingState();

    // --- one thing at a time
    void ResetConstraints();
    void ActivePhysics();
    void ResetLayer();
    void ResetVelocity();
    void SetDrag(float drag, float angularDrag);        // its own
    void SetDragAround(float drag, float angularDrag);  // of what it floats in, where that is higher
    void SetIsKinematic(bool isKinematic);
    void EnableCollisions(bool enable);
    void ActiveGravity(bool on) { _rigidBody->SetUsesGravity(on); }
    void ChangeLayer(int layer);
    void FreezeRotation(bool freeze);
    void Move(const Vec3& velocity) { _rigidBody->SetVelocity(velocity); }
    void MoveTo(const Vec3& position) { _rigidBody->MovePosition(position); }  // with the next step
    void RotateTo(const Quat& rotation) { _rigidBody->MoveRotation(rotation); }
    void SetPosition(const Vec3& position) { Owner().SetPosition(position); }  // at once
    void SetRotation(const Quat& rotation) { Owner().SetRotation(rotation); }
    void SetWorldScale(const Vec3& scale) { Owner().SetWorldScale(scale); }
    void AddForce(float force, const Vec3& direction, ForceMode mode);
    void Explode(float force, const Vec3& center, float radius);
    void WakeUp() { _rigidBody->WakeUp(); }
    bool IsKinematic() const { return _rigidBody->IsKinematic(); }
    bool IsSleeping() const { return _rigidBody->IsSleeping(); }
    bool IsVelocityBiggerThan(float speed) const;
    void SetModifyExplosionForceByMass(bool modify) { _modifyExplosionForceByMass = modify; }

    // Told of its contacts, after the piece itself.
    std::vector<ContactHandler> OnCollision, OnCollisionInStay, OnCollisionExxit;

    FIELDS(_rigidBody, _pieceCollider, _shooterMaterial, _ballMaterial, _minVelocityForRotation,
           _modifyExplosionForceByMass)

protected:
    void OnContactEnter(const Contact& contact) override;
    void OnContactStay(const Contact& contact) override;
    void OnContactExit(const Contact& contact) override;

private:
    void ApplyDrag();

    Link<::RigidBody> _rigidBody;
    Link<::PieceCollider> _pieceCollider;
    Link<PhysicsMaterial> _shooterMaterial, _ballMaterial;
    bool _minVelocityForRotation = false, _modifyExplosionForceByMass = false;
    float _drag = 0, _angularDrag = 0, _dragAround = 0, _angularDragAround = 0;
};
