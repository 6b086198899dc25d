#pragma once
#include "engine/animation/tweens/Tween.h"
#include "engine/tasks/Routine.h"
#include "engine/ui/TouchReceiver.h"

class Animator;
class BalloonRewardData;
class BezierSpline;

// Carries something along a curve that ends where it began. It can be held up for a moment.
class BallonMovement : public Component {
public:
    void Pause() { _currentPauseTime = _pauseTime; }

    FIELDS(_target, _spline, _timeMultiplier, _distanceMultiplier, _pauseTime)

protected:
    void Update() override;

private:
    Link<SceneObject> _target;
    Link<BezierSpline> _spline;
    float _timeMultiplier = 30;  // seconds for the whole way
    float _distanceMultiplier = 1;
    float _pauseTime = 1;
    float _elapsedTime = 0, _currentPauseTime = 0;
};

// One balloon of the bunch, and how it bursts.
struct BallonObject {
    Link<SceneObject> Ballon, Fx;
    FIELDS(Ballon, Fx)
};

// A bunch of balloons with a chest under it. Each tap pops one.
class BalloonReward : public Component, public TouchReceiver {
public:
    void Init(BalloonRewardData& data, std::function<void()> explosionCallback);
    void UpdateBalloonVisibility(bool visible);
    void OnClick() override { OnTouch(); }

    FIELDS(_animator, _movement, _balloons)

protected:
    void OnDestroy() override;

private:
    void UpdateBalloons();
    void OnTouch();
    void ExplodeBalloon();
    void NotifyIfLastBalloon();
    Routine GiveRewardsRoutine();
    void FollowChest() const;

    Link<::Animator> _animator;
    Link<BallonMovement> _movement;
    std::vector<BallonObject> _balloons;

    BalloonRewardData* _data = nullptr;
    std::function<void()> _explosionCallback;
    int _totalBalloons = 0;
    bool _allowInput = true, _blocksTouches = false;
    Tween _appearing;
};
