#pragma once
#include "engine/physics/colliders/Collider.h"
#include "layers/balls/BallDefs.h"
#include "layers/balls/powerups/super_star/PieceLayerSuperStarRenderer.h"
#include "pieces/layers/PieceLayerPowerup.h"

class ExplosionTransformAnimationData;
class IAnimationData;
class ITransformAnimationData;

// A jar that bursts and sends one ball to each other ball of its number, which lifts all of them at once.
class PieceLayerSuperStar : public PieceLayerPowerup<PieceLayerSuperStarDef> {
public:
    // How its balls fly. The jar itself is gone by then, so whoever sends them takes a copy.
    struct FlightData {
        Link<ExplosionTransformAnimationData> _explosionAnimationData;  // out of the jar
        Link<ITransformAnimationData> _goToPieceAnimationData;          // and on to their targets,
        float _piecesFlyDelay = 0.08f;                                  // one after the other
        Link<IAnimationData> _colorTintAnimationData, _colorEmissionAnimationData;
        FIELDS(_explosionAnimationData, _goToPieceAnimationData, _piecesFlyDelay, _colorTintAnimationData,
               _colorEmissionAnimationData)
    };

    const ::PieceValue& PieceValue() const { return _pieceLogic->PieceValue(); }
    const SceneObject& BrokenTemplate() const { return *_brokenTemplate; }
    const FlightData& Flight() const { return _flight; }
    ::PieceLayerSuperStarRenderer& PieceLayerSuperStarRenderer() const;

    FIELDS_OF(PieceLayer, _brokenTemplate, _starCollider, _flight)

protected:
    void OnEnableLayer() override;
    void OnDisableLayer() override;
    void OnUnAffectedByStar() override;
    void OnAffectedByStar() override;

private:
    Link<SceneObject> _brokenTemplate;
    Link<Collider> _starCollider;
    FlightData _flight;
};
