#pragma once
#include <vector>

#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

class BenchLauncher;
class Camera;
class Gallery;
class Label;
class RectTransform;
class RigidBody;
class Slider;

// A board to try the engine by hand: balls fall on it, rest, and can be shot and thrown.
class Workbench : public Component {
public:
    void Rain();   // a dozen balls from above
    void Shake();  // everything jumps
    void Punch();  // everything flies to one side
    void Smash();  // the largest ball bursts
    void OpenGallery();

    static float DiameterOf(int tier);
    const std::vector<Ref<RigidBody>>& Balls() const { return _balls; }
    int NumberOf(const RigidBody& ball) const;
    Vec2 LauncherPoint(float boardX) const;  // where a finger holds the launcher over that place, in pixels

    FIELDS(_camera, _ball, _launcher, _shots, _ballCount, _awake, _framesPerSecond, _sum, _motion, _appearing, _sky)
    METHODS(Rain, Shake, Punch, Smash, OpenGallery)

protected:
    void Start() override;
    void Update() override;
    void FixedUpdate() override;

private:
    void FitCamera();
    void ShowHud();
    void FollowFinger(const Touch& touch);
    void Shoot();
    RigidBody& AddBall(const Vec3& position, int tier);
    RigidBody* BallAt(const Vec3& point) const;
    void ShowEffect(const char* name, const Vec3& place, float size = 1);
    void ShakeScreen(float strength);
    void ShowNumbers();

    Link<Camera> _camera;
    Link<RectTransform> _sky;  // fills what the camera sees
    Link<SceneObject> _ball;
    Link<BenchLauncher> _launcher;
    Link<Label> _shots, _ballCount, _awake, _framesPerSecond, _sum;
    Link<Slider> _motion;                       // the share of balls that move
    std::vector<Link<SceneObject>> _appearing;  // one after the other, at the start

    std::vector<Ref<RigidBody>> _balls;
    Ref<RigidBody> _held;
    Ref<Gallery> _gallery;  // made when it is first wanted
    Vec3 _finger{0};
    bool _isAiming = false;
    int _shotCount = 0;
    float _smoothedFrame = 1 / 60.f;
    double _numbersDue = 0;
};
