#pragma once
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Drawable.h"
#include "engine/render/drawables/MeshRenderer.h"
#include "engine/scene/SceneObject.h"

class RigidBody;

// Keeps its object upright, whatever its parent does.
class AntiRotator : public Component {
protected:
    void Update() override { Owner().SetRotation(kNoRotation); }
};

// Ends its object with the last of its particles.
class AutodestroyFx : public Component {
protected:
    void Awake() override { allSystems = Owner().GetComponentsWithin<ParticleSystem>(SceneObject::Inactive); }
    void Update() override;

private:
    std::vector<ParticleSystem*> allSystems;
};

// Stands on what only testers are to see.
class DestroyOnRelease : public Component {
protected:
    void Awake() override;
};

// Sails sideways and comes back from the other side, like a cloud.
class Drift : public Component {
public:
    FIELDS(_speed, _halfWay)

protected:
    void Update() override;

private:
    float _speed = 1, _halfWay = 1;
};

// Ends its object after a while, and at the latest with the attempt at the level.
class DestroyOwnerInCertainTime : public Component {
public:
    FIELDS(_timeAlive)

protected:
    void Start() override;
    void Update() override;

private:
    float _timeAlive = 1, _timer = 0;
};

// For trying out bodies: the arrow keys spin it, and it is red while it sleeps.
class Rotation : public Component {
public:
    FIELDS(_speed)

protected:
    void Awake() override;
    void FixedUpdate() override;

private:
    float _speed = 10;
    RigidBody* _rigidbody = nullptr;
    MeshRenderer* _meshRenderer = nullptr;
};

// Lets the liquid in a bottle slosh as the bottle moves.
class Wobble : public Component {
public:
    void TriggerWobble();

    FIELDS(MaxWobble, WobbleSpeed, Recovery)
    METHODS(TriggerWobble)

protected:
    void Start() override;
    void Update() override;

private:
    void TakeMotion(float seconds);

    float MaxWobble = 0.03f, WobbleSpeed = 1, Recovery = 1;
    Material* material = nullptr;  // its renderer's own
    Vec3 lastPos{0}, velocity{0}, lastRot{0}, angularVelocity{0};
    float wobbleAmountToAddX = 0, wobbleAmountToAddZ = 0, wobbleWaveAmountToAddX = 0, wobbleWaveAmountToAddZ = 0;
    float time = 0.5f;
};

// Turns its object by so many degrees a frame, about the axes of the world.
class rotateObject : public Component {
public:
    FIELDS(rotateX, rotateY, rotateZ)

protected:
    void Update() override { Owner().SetRotation(Euler(rotateX, rotateY, rotateZ) * Owner().Rotation()); }

private:
    float rotateX = 0, rotateY = 0, rotateZ = 0;
};

// A box that breaks when the player walks into it.
class woodBoxExplode : public Component {
public:
    FIELDS(brokenBox)

protected:
    void OnTriggerEnter(Collider& other) override;

private:
    Link<SceneObject> brokenBox;
};
