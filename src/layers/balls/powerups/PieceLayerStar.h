/*
 * Declares a star layer that collects the pieces in its reach and passes them on in one go.
 * ConsumeStart sets it off, trigger events of the sphere fill and thin out the list, and OnSpread
 * closes the sphere and delivers the list. Disabling the layer before that takes the glow back
 * from those listed.
 */
#pragma once
#include "engine/physics/colliders/SphereCollider.h"
#include "layers/balls/BallDefs.h"
#include "pieces/PieceFinder.h"
#include "pieces/layers/PieceLayerPowerup.h"

class PieceLayerStarRenderer;

// A ball whose light lifts everything around it: numbers rise, power-ups go off, obstacles take a hit.
class PieceLayerStar : public PieceLayerPowerup<PieceLayerStarDef> {
public:
    using SpreadCallback = std::function<void(const PieceList& affectedPieces)>;

    // onSpread gets the gathered pieces, some of which may be null or disabled by then; onFinish
    // is told when the animation ends.
    void ConsumeStart(SpreadCallback onSpread, std::function<void()> onFinish);

    const ::PieceValue& PieceValue() const { return _pieceLogic->PieceValue(); }
    SceneObject& PieceTransform() const { return *_pieceTransform; }
    ::PieceLayerStarRenderer& PieceLayerStarRenderer() const;

    FIELDS_OF(PieceLayer, _starCollider, _activationTrigger, _fruitsMaterial, _fruitsTintColors, _fruitsSpecularColors,
              _fruitsEmissionColors)

protected:
    void OnEnableLayer() override;
    void OnDisableLayer() override;
    void OnUnAffectedByStar() override;
    void OnAffectedByStar() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    // Called from the renderer's colour change, not from ConsumeStart, so gathering begins part
    // way into the animation.
    void ActivateTrigger() { _activationTrigger->SetEnabled(true); }
    void OnSpread();
    Piece* GetPiece(const Collider& collider) const;
    void ApplyFruitsReSkin();

    Link<Collider> _starCollider;
    Link<SphereCollider> _activationTrigger;  // on while the star gathers its light
    Link<Material> _fruitsMaterial;
    std::vector<Color> _fruitsTintColors, _fruitsSpecularColors, _fruitsEmissionColors;  // by number
    PieceList _affectedPieces;                                                           // as they came in
    float _radius = 0;
    // Held from ConsumeStart until OnSpread, which empties it.
    SpreadCallback _onSpread;
};
