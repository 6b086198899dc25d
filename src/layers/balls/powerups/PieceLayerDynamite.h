#pragma once
#include "engine/physics/colliders/Collider.h"
#include "layers/balls/BallDefs.h"
#include "pieces/layers/PieceLayerPowerup.h"

class Mesh;
class PieceLayerDynamiteRenderer;
class Texture;

// A ball that blows up: it harms what lies near and scatters the rest.
class PieceLayerDynamite : public PieceLayerPowerup<PieceLayerDynamiteDef> {
public:
    void Explode(std::function<void()> callback);  // told when its animation is over; the blast is up to the caller

    float PhysicActionRadius() const { return _physicActionRadius; }
    float DamageActionRadius() const { return _damageActionRadius; }
    float ShockWaveForce() const { return _shockWaveForce; }
    float ShakeIntensity() const { return shakeIntensity; }
    float ShakeDuration() const { return shakeDuration; }
    const ::PieceValue& PieceValue() const { return _pieceLogic->PieceValue(); }
    ::PieceLayerDynamiteRenderer& PieceLayerDynamiteRenderer() const;

    FIELDS_OF(PieceLayer, _dynamiteCollider, shakeIntensity, shakeDuration, _fruitsMainTextures, _fruitsMesh,
              _fruitsMaterial)

protected:
    void OnEnableLayer() override;
    void OnDisableLayer() override;
    void OnUnAffectedByStar() override;
    void OnAffectedByStar() override;

private:
    void ApplyFruitsReSkin();

    Link<Collider> _dynamiteCollider;
    float shakeIntensity = 1.6f, shakeDuration = 0.5f;
    std::vector<Link<Texture>> _fruitsMainTextures;  // by number
    Link<Mesh> _fruitsMesh;
    Link<Material> _fruitsMaterial;
    float _physicActionRadius = 0, _damageActionRadius = 0, _shockWaveForce = 0;
};
