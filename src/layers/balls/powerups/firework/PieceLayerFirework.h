/*
 * Describes the firework ball: its rocket template, what a rocket does on arrival and the fruit
 * pictures for both.
 */
#pragma once
#include "engine/physics/colliders/Collider.h"
#include "layers/balls/BallDefs.h"
#include "layers/balls/PieceLayerGlowRenderer.h"
#include "layers/balls/powerups/firework/FireworkArriveDef.h"
#include "pieces/layers/PieceLayerPowerup.h"

class FlyingFirework;
class Texture;

// Adds nothing to the glow renderer but a type of its own, which the layer casts to.
class PieceLayerFireworkRenderer : public PieceLayerGlowRenderer {};

// A ball that launches rockets, which look for the best place to land by themselves.
class PieceLayerFirework : public PieceLayerPowerup<PieceLayerFireworkDef> {
public:
    // Makes a new rocket at the ball's place and size with each call; the caller has to destroy
    // it.
    FlyingFirework& GenerateFlyingFirework();
    const FireworkArriveDef& ArriveDef() const { return _arriveDef; }
    ::PieceLayerFireworkRenderer& PieceLayerFireworkRenderer() const;

    FIELDS_OF(PieceLayer, _flyingFireworkTemplate, _fireworkCollider, _arriveDef, _fruitsMainTextures, _fruitsMaterial)

protected:
    void OnEnableLayer() override;
    void OnDisableLayer() override;
    void OnUnAffectedByStar() override;
    void OnAffectedByStar() override;

private:
    Link<FlyingFirework> _flyingFireworkTemplate;
    Link<Collider> _fireworkCollider;
    FireworkArriveDef _arriveDef;
    // The texture for number n is at index n - 1.
    std::vector<Link<Texture>> _fruitsMainTextures;  // by number
    Link<Material> _fruitsMaterial;
    // Set at each enabling; not authored, so it is not among the fields above.
    bool _isFruitsReskinEnabled = false;
};
