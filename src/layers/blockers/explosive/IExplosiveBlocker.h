#pragma once
#include <functional>

// An obstacle that blows up at its end: how far and how hard.
class IExplosiveBlocker {
public:
    virtual float PhysicActionRadius() const = 0;
    virtual float DamageActionRadius() const = 0;
    virtual float ShockWaveForce() const = 0;
    virtual float ShakeIntensity() const = 0;
    virtual float ShakeDuration() const = 0;
    virtual void Explode(std::function<void()> onExplode) = 0;  // told at the moment of the blast; that is his to make

protected:
    ~IExplosiveBlocker() = default;
};
