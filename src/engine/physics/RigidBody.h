#pragma once
#include <memory>
#include <optional>

#include "engine/physics/colliders/Collider.h"

class btCompoundShape;
class btRigidBody;

// How a force works: over the step or at once, and whether the mass resists. Level files hold these numbers.
enum class ForceMode { Force = 0, Impulse = 1, VelocityChange = 2, Acceleration = 5 };
ENUM_NAMES(ForceMode, Force, Impulse, VelocityChange, Acceleration)

// How a fast body is kept from passing through thin things.
enum class CollisionDetection { Discrete = 0, Continuous = 1, ContinuousSpeculative = 3 };
ENUM_NAMES(CollisionDetection, Discrete, Continuous, ContinuousSpeculative)

// Motions that a body is kept from, added together.
struct Freeze {
    enum Flags : int {
        None = 0,
        PositionX = 2,
        PositionY = 4,
        PositionZ = 8,
        Position = PositionX | PositionY | PositionZ,
        RotationX = 16,
        RotationY = 32,
        RotationZ = 64,
        Rotation = RotationX | RotationY | RotationZ,
        All = Position | Rotation
    };
};
ENUM_NAMES(Freeze::Flags, None, PositionX, PositionY, PositionZ, Position, RotationX, RotationY, RotationZ, Rotation,
           All)

// From the world into the parent of an object. Pieces of a board share theirs, so it is worked out once for all of
// them.
struct WayIn {
    const SceneObject* parent = nullptr;
    std::uint32_t moves = 0;
    Mat4 place{1};
    Quat turn = kNoRotation;
    void LeadTo(const SceneObject* object);
};

// Something that falls, rolls and is pushed, or that only its object moves (kinematic). Its object follows it, and it
// follows its object when others move that. Whatever changes its motion wakes it.
//
// A body that can't leave the board's plane is turned by what it touches only within that plane.
//
// Lengths are board units, speeds units a second, turning speeds radians a second; masses count only against each
// other.
class RigidBody final : public Component {
public:
    RigidBody();
    ~RigidBody() override;

    float Mass() const { return _mass; }
    void SetMass(float mass);             // above 0
    float Drag() const { return _drag; }  // the share of its speed lost in a second, in steps; 0 to 1000
    void SetDrag(float drag) { _drag = drag; }
    float AngularDrag() const { return _angularDrag; }  // the same for turning
    void SetAngularDrag(float drag) { _angularDrag = drag; }
    void SetUsesGravity(bool usesGravity);
    bool IsKinematic() const { return _isKinematic; }
    void SetKinematic(bool isKinematic);
    int Freezes() const { return _freezes; }  // Freeze::Flags, added
    void SetFreezes(int flags);
    void SetDetection(CollisionDetection detection);
    // Carries it beside gravity, as water does: a steady acceleration, with which it may come to rest.
    void SetLift(const Vec3& lift);
    bool IsTied() const;                                           // by a joint
    void PassThrough(const RigidBody& other, bool passes = true);  // whatever shape either takes later
    void SetInertiaScale(float scale);  // links of a chain hold together better with four times their own

    // --- motion
    Vec3 Velocity() const;
    void SetVelocity(const Vec3& velocity);
    Vec3 AngularVelocity() const;
    void SetAngularVelocity(const Vec3& velocity);
    Vec3 CenterOfMass() const;  // in the world

    // By mode: mass times units a second squared, mass times units a second, or the last two without the mass.
    void AddForce(const Vec3& force, ForceMode mode = ForceMode::Force);
    void AddForceAt(const Vec3& force, const Vec3& point, ForceMode mode = ForceMode::Force);
    void AddTorque(const Vec3& torque, ForceMode mode = ForceMode::Force);
    // Away from the center, weaker up to the radius, where it ends; radius 0 pushes everything alike. The modifier
    // lowers the center, which throws things up.
    void AddExplosionForce(float force, const Vec3& center, float radius, float upwardsModifier = 0,
                           ForceMode mode = ForceMode::Force);

    // With the next step, pushing what stands in the way. At once it is placed by its object.
    void MovePosition(const Vec3& position) { _goalPosition = position; }
    void MoveRotation(const Quat& rotation) { _goalRotation = rotation; }

    // --- rest: a body that is off, or kinematic and unmoved, sleeps
    bool IsSleeping() const;
    void WakeUp();
    void Sleep();

    // Where to draw it within its parent, that share of a step after the last one: on the way between its last two
    // places. None if it was placed by its object since; one that was only turned by it moves on evenly.
    std::optional<Pose> PlaceBetweenSteps(float share) const;

    FIELDS((_mass, "mass"), (_drag, "drag"), (_angularDrag, "angularDrag"), (_usesGravity, "usesGravity"),
           (_isKinematic, "isKinematic"), (_freezes, "freezes"), (_detection, "detection"),
           (_inertiaScale, "inertiaScale"))

private:
    friend class AngularJoint;
    friend class ContactList;
    friend class HingeJoint;
    friend class Physics;
    friend class PhysicsWorld;

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

    // --- its form
    void TakeShape();  // from its parts
    void TakeSize();   // after its only part grew or shrank
    void ApplyMass();
    void ApplyFreezes();
    void ApplyDetection();

    // --- for its world
    void Follow();  // its object, if others moved that
    void PutAt(const Pose& place);
    void BeforeStep(float step);
    bool MoveToGoal();             // whether it had one
    bool PlaceObject(WayIn& way);  // whether that moved it
    Vec3 VelocityBefore(const Vec3& point) const;
    Vec3 SpeedGained(const Vec3& force, ForceMode mode) const;

    float _mass = 1, _drag = 0, _angularDrag = 0.05f, _inertiaScale = 1;
    bool _usesGravity = true, _isKinematic = false;
    Freeze::Flags _freezes = Freeze::None;
    CollisionDetection _detection = CollisionDetection::Continuous;

    std::unique_ptr<btRigidBody> _rigid;
    std::unique_ptr<btCompoundShape> _compound;  // of several parts
    std::vector<Collider*> _colliders;           // that are on and go along with it
    std::vector<Collider*> _parts;               // the solid ones of them
    PhysicsWorld* _world = nullptr;              // while it is live
    Pose _frame;                                 // of the center of mass, within the object
    Pose _placed;                                // the object, as it was last seen
    Pose _wayFrom, _wayTo;                       // of the object within its parent, in the last step
    Follower _follower{*this};
    std::uint32_t _seenMoves = 0;
    std::optional<Vec3> _goalPosition;
    std::optional<Quat> _goalRotation;
    Vec3 _velocityBefore{0}, _spinBefore{0};
    Vec3 _lift{0};
    bool _isTouching = false, _movesObject = false;
};
