/*
 * Passes each call on to the part's fragments. The first call of any kind makes them and hides the
 * whole mesh, and later calls reach the same ones until Enable lets go of them. The size counts in
 * the call that makes them; Show, SetShaderColors and SetParentTransform give none and so use 1.
 */
#include "pieces/layers/looks/PieceLayerLifePart.h"

REGISTER_COMPONENT(PieceLayerLifePart);

void PieceLayerLifePart::Show(PieceLayerBrokenRenderer::AnimationEvents events) {
    BrokenRenderer(*_brokenRenderer).SetAnimationEvents(std::move(events));
}

void PieceLayerLifePart::SetShaderColors(const Color& tint, const Color& emission) {
    BrokenRenderer(*_brokenRenderer).SetShaderColors(tint, emission);
}

void PieceLayerLifePart::SetParentTransform(SceneObject& parent) {
    BrokenRenderer(*_brokenRenderer).Owner().SetParent(&parent);
}

void PieceLayerLifePart::Explode(float size, float explosionForce, float upwardsModifier, bool useCenterOfMass) {
    BrokenRenderer(*_brokenRenderer, size).Explode(explosionForce, upwardsModifier, useCenterOfMass);
}

void PieceLayerLifePart::Shrink(float size, float timeBefore, float shrinkingTime) {
    BrokenRenderer(*_brokenRenderer, size).Shrink(timeBefore, shrinkingTime, {});
}

void PieceLayerLifePart::SetTextureOffsetOfBrokenPiece(float size, float x, float y) {
    BrokenRenderer(*_brokenRenderer, size).SetTextureOffset(x, y);
}
