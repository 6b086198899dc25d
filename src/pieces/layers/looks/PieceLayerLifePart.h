/*
 * Declares a life part that breaks into copies of an authored set of fragments.
 */
#pragma once
#include "pieces/layers/looks/PieceLayerLifePartBase.h"

// A life part whose fragments are authored.
class PieceLayerLifePart : public PieceLayerLifePartBase {
public:
    void Show(PieceLayerBrokenRenderer::AnimationEvents events) override;
    void SetShaderColors(const Color& tint, const Color& emission) override;
    void SetParentTransform(SceneObject& parent) override;
    void Explode(float size, float explosionForce, float upwardsModifier, bool useCenterOfMass) override;
    void Shrink(float size, float timeBefore, float shrinkingTime) override;
    void SetTextureOffsetOfBrokenPiece(float size, float x, float y) override;

    FIELDS(_brokenRenderer)

private:
    // The original, which is copied and not changed itself. It has to be set, since each of the
    // methods above goes through it.
    Link<PieceLayerBrokenRenderer> _brokenRenderer;
};
