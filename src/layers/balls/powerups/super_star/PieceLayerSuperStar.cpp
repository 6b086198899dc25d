/*
 * Connects the jar's layer to its renderer: enabling takes over the look and collider, starts the
 * renderer and fills the jar for the piece's number, and disabling undoes this in reverse order.
 */
#include "layers/balls/powerups/super_star/PieceLayerSuperStar.h"

#include "presentation/animation/ValueAnimations.h"
#include "presentation/animation/flights/ExplosionTransformAnimation.h"

REGISTER_COMPONENT(PieceLayerSuperStar);

PieceLayerSuperStarRenderer& PieceLayerSuperStar::PieceLayerSuperStarRenderer() const {
    // The leading :: is needed, since inside the class the plain name means this method and not
    // the renderer type.
    return static_cast<::PieceLayerSuperStarRenderer&>(*_pieceLayerRenderer);
}

void PieceLayerSuperStar::OnEnableLayer() {
    PieceLayerPowerup::OnEnableLayer();
    TakeLookAndCollider(*_pieceLayerRenderer, *_starCollider);
    PieceLayerSuperStarRenderer().Init();
    PieceLayerSuperStarRenderer().SetBallsInJar(PieceValue());
}

void PieceLayerSuperStar::OnDisableLayer() {
    PieceLayerSuperStarRenderer().DeInit();
    PieceLayerPowerup::OnDisableLayer();
}

void PieceLayerSuperStar::OnAffectedByStar() { PieceLayerSuperStarRenderer().OnAffectedByStar(); }
void PieceLayerSuperStar::OnUnAffectedByStar() { PieceLayerSuperStarRenderer().OnUnAffectedByStar(); }
