/*
 * Splits a golden ball in two: the layer holds the number of coins, the renderer holds the
 * templates and makes the coin objects. Callers speak to the layer alone, which passes its count
 * and the star effects on to the renderer. The count is set on enabling, so the layer must be
 * enabled before its coins are asked for.
 */
#pragma once
#include "engine/physics/colliders/Collider.h"
#include "layers/balls/BallDefs.h"
#include "layers/balls/PieceLayerGlowRenderer.h"
#include "pieces/layers/PieceLayerPowerup.h"

class ExplosionTransformAnimationData;
class GoldenLayerCoin;

// How a golden ball looks, and the coins that are in it.
class PieceLayerGoldenRenderer : public PieceLayerGlowRenderer {
public:
    std::vector<GoldenLayerCoin*> CreateCoins(int count) const;
    const ExplosionTransformAnimationData& ExplosionData() const { return *_explosionData; }

    FIELDS_OF(PieceLayerGlowRenderer, _coinTemplate, _explosionData)

private:
    Link<GoldenLayerCoin> _coinTemplate;
    Link<ExplosionTransformAnimationData> _explosionData;
};

// A ball that pays coins as soon as it merges or is hit.
class PieceLayerGolden : public PieceLayerPowerup<PieceLayerGoldenDef> {
public:
    // Each call spawns a new set of coins, so call it once per payout.
    std::vector<GoldenLayerCoin*> CreateCoinsEffect() const { return Renderer().CreateCoins(_coins); }
    const ExplosionTransformAnimationData& ExplosionData() const { return Renderer().ExplosionData(); }

    FIELDS_OF(PieceLayer, _collider)

protected:
    void OnEnableLayer() override;
    void OnDisableLayer() override;
    void OnUnAffectedByStar() override { Renderer().OnUnAffectedByStar(); }
    void OnAffectedByStar() override { Renderer().OnAffectedByStar(); }
    void StartActivateAnimation(const std::string& reason) override;

private:
    // The cast is unchecked: the linked renderer has to be a PieceLayerGoldenRenderer.
    PieceLayerGoldenRenderer& Renderer() const { return static_cast<PieceLayerGoldenRenderer&>(*_pieceLayerRenderer); }

    Link<Collider> _collider;
    int _coins = 0;  // that it pays
};
