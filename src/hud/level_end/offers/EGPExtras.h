#pragma once
#include <functional>
#include <map>

#include "engine/scene/SceneObject.h"

class Animator;
class Label;
class SimplifiedBezierPathProjectile;
enum class PreLevelBoosterType;

// The extra moves that the player has got: they jump into the counter, one by one. Made for one continue.
class EGPExtraBalls : public Component {
public:
    void Init(int moves, std::function<void(float timeLeft)> onStartAddingBalls, std::function<void()> onAnimationDone);
    void Throw(int balls, float between, const Vec3& target);

    FIELDS(_animator, _timeLeftMultiplier, _movesLabel, _ball)
    METHODS(OnStartAddingBalls, OnAnimationDone)

private:
    // Called by its animation.
    void OnStartAddingBalls();
    void OnAnimationDone();

    Link<Animator> _animator;
    float _timeLeftMultiplier = 1;
    Link<Label> _movesLabel;
    Link<SimplifiedBezierPathProjectile> _ball;
    std::function<void(float)> _onStartAddingBalls;
    std::function<void()> _onAnimationDone;
};

// The power-ups that came with them.
class EGPExtraPowerUps : public Component {
public:
    struct PowerUpIcon {
        PreLevelBoosterType Type{};
        Link<SceneObject> Icon;
        FIELDS(Type, Icon)
    };

    void Init(const std::map<PreLevelBoosterType, int>& powerups, std::function<void()> onAnimationDone);

    FIELDS(_powerUpIcons)
    METHODS(OnAnimationDone)

private:
    void OnAnimationDone();  // called by its animation

    std::vector<PowerUpIcon> _powerUpIcons;
    std::function<void()> _onAnimationDone;
};
