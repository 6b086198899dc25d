/*
 * Holds the look of a rocket and the numbers that shape its flight, but does not move it by
 * itself. PieceSystemActionFirework reads the ranges once at launch, then sets the position in
 * each update and passes the movement here, so that the picture turns along.
 */
#pragma once
#include "engine/animation/AnimationCurve.h"
#include "engine/render/drawables/MeshRenderer.h"

class AnimatorWrapper;

// A rocket in the air, as it is authored. Who launched it steers it.
class FlyingFirework : public Component {
public:
    void TakeOff();
    void SetMainTexture(Texture* texture);
    void PointTo(const Vec3& way);                       // at once
    void TurnTo(const Vec3& movement, float deltaTime);  // bit by bit
    void Burst(const Vec3& position);                    // what is seen where it lands

    float TimeFlying() const { return _timeFlying; }
    float MaxFlyHeight() const { return _maxFlyHeight; }
    float MinFlyHeight() const { return _minFlyHeight; }
    // Read at the share of the flight time gone by; its value is how far the rocket closes in on
    // its ideal point in that update.
    const ::AnimationCurve& AnimationCurve() const { return _animationCurve; }
    float MinSpiralAmplitude() const { return _minSpiralAmplitude; }
    float MaxSpiralAmplitude() const { return _maxSpiralAmplitude; }
    float MinSpiralSpeed() const { return _minSpiralSpeed; }
    float MaxSpiralSpeed() const { return _maxSpiralSpeed; }

    FIELDS(_timeFlying, _animatorWrapper, _maxFlyHeight, _minFlyHeight, _rotationSpeed, _animationCurve,
           _minSpiralAmplitude, _maxSpiralAmplitude, _minSpiralSpeed, _maxSpiralSpeed, _mainRenderer, _burstFX)

private:
    float _timeFlying = 2;
    Link<AnimatorWrapper> _animatorWrapper;
    // The rotation speed is multiplied by the frame time to give the share of a turn made in that
    // frame.
    float _maxFlyHeight = 6, _minFlyHeight = 2, _rotationSpeed = 2;
    ::AnimationCurve _animationCurve;
    float _minSpiralAmplitude = 2, _maxSpiralAmplitude = 2, _minSpiralSpeed = 2, _maxSpiralSpeed = 4;
    Link<MeshRenderer> _mainRenderer;
    Link<SceneObject> _burstFX;
};
