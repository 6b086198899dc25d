#pragma once
#include <functional>

#include "engine/animation/AnimationCurve.h"

class Level;
class PiecesManager;

// Grey that runs down the board when a level is lost.
class BoardLoseEffect {
public:
    BoardLoseEffect(AnimationCurve curve, const Level& level, PiecesManager& piecesManager);

    void StartEffectAnimation(float time, std::function<void()> onFinish);
    void Update();  // once a frame
    void RemoveEffect();

private:
    float _startPosY, _endPosY;
    float _animationDuration = 0;
    std::function<void()> _onfinish;
    AnimationCurve _animCurve;
    PiecesManager& _piecesManager;
    float _elapsedTime = 0;
    bool _active = false;
};
