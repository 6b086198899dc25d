/*
 * Gives the balls in the jar the look of a number under the current skin, and remembers their
 * colour for the trails of the balls that fly out.
 */
#include "layers/balls/powerups/super_star/PieceLayerSuperStarRenderer.h"

#include "core/services/ServiceLocator.h"
#include "engine/render/drawables/TrailRenderer.h"
#include "layers/balls/FruitSkin.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "pieces/looks/PiecesSkinData.h"
#include "presentation/camera/CameraHelpers.h"

REGISTER_COMPONENT(PieceLayerSuperStarRenderer);

void PieceLayerSuperStarRenderer::SetBallsInJar(const PieceValue& value) {
    // The skin is read once per call, so a later change of skin shows only after another call.
    const GameData& data = ServiceLocator::GetService<GameSettings>()->GameData();
    const PiecesSkinData& skin = FruitSkin::IsOn() ? data.PiecesSkinDataFruits() : data.PiecesSkinData();
    const PieceRenderData& look = skin.PiecesRenderData().GetRenderData(value);
    _materialChanger->SetMaterial(*look.Material());
    for (const Link<Drawable>& ball : _materialChanger->Renders())
        SetPieceProperties(look.MaterialProperties(), ball.Get());
    // Has to be set before AddTrailToParent, or a trail gets the default half-transparent white.
    _ballsColor = look.ParticlesColor();
}

TrailRenderer& PieceLayerSuperStarRenderer::AddTrailToParent(SceneObject& parent) const {
    TrailRenderer& trail = Instantiate(*_trailPref, &parent);
    trail.gradient.colors = {{0, _ballsColor}, {1, _ballsColor}};
    return trail;
}
