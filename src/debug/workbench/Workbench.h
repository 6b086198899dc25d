#pragma once
#include <vector>

#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

class Camera;
class Label;
class RigidBody;

// A board to try the engine by hand: balls fall on it, rest, and can be shot and thrown.
class Workbench : public Component {
public:
    void Rain();   // a dozen balls from above
    void Shake();  // everything jumps
    void Punch();  // everything flies to one side
    void Smash();  // the largest ball bursts
    void ToggleGallery();

    const std::vector<Ref<RigidBody>>& Balls() const { return _balls; }
    int NumberOf(const RigidBody& ball) const;
    Vec2 LauncherPoint(float boardX) const;  // where a finger holds the launcher over that place, in pixels

    FIELDS(_camera, _ball, _launcher, _nextBall, _shots, _ballCount, _awake, _framesPerSecond, _sum, _gallery)
    METHODS(Rain, Shake, Punch, Smash, ToggleGallery)

protected:
    void Start() override;
    void Update() override;
    void FixedUpdate() override;

private:
    void FitCamera();
    void FollowFinger(const Touch& touch);
    void LoadNext();
    void Shoot();
    RigidBody& AddBall(const Vec3& position, int tier);
    RigidBody* BallAt(const Vec3& point) const;
    void ShowNumbers();

    Link<Camera> _camera;
    Link<SceneObject> _ball, _launcher, _nextBall, _gallery;
    Link<Label> _shots, _ballCount, _awake, _framesPerSecond, _sum;

    std::vector<Ref<RigidBody>> _balls;
    Ref<RigidBody> _held;
    Vec3 _finger{0};
    bool _isAiming = false;
    int _nextTier = 1, _shotCount = 0;
    float _smoothedFrame = 1 / 60.f;
    double _numbersDue = 0;
};
