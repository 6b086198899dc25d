#include "layers/eaters/kinds/LockRenderer.h"

#include "layers/balls/FruitSkin.h"
#include "pieces/looks/PieceRenderer.h"
#include "pieces/looks/PiecesSkinData.h"
#include "presentation/animation/flights/TransformAnimationData.h"
#include "presentation/camera/CameraHelpers.h"

REGISTER_COMPONENT(LockRenderer);

// One that eats nothing shows a bare lock.
void LockRenderer::Init(PieceRenderer& pieceRenderer, const PieceValue&, int health) {
    _pieceRenderer = &pieceRenderer;
    Renderer()->Owner().SetActive(health > 0);
}

void LockRenderer::UpdateBallToEat(const PieceValue& value) {
    if (FruitSkin::IsOn()) return;
    const PieceRenderData& look = _piecesRenderData->GetRenderData(value);
    SetMaterial(look.Material());
    _pieceRenderer->SetPieceNumber(this, value.GetTierGlobal());
    SetPieceProperties(look.MaterialProperties(), Renderer());
}

void LockRenderer::EatBall(SceneObject& ball, Callback onEaten) {
    PullIn(ball, Renderer()->Owner(), _eatenBallTransformAnimationData, [this, onEaten = std::move(onEaten)] {
        _animator->SetTrigger("Snap");
        onEaten();
    });
}

void LockRenderer::DestroyEffect() {
    static const ShaderProperty kColors[] = {"_TintColor", "_SpecularColor", "_EmissionColor"}, kNumber = "_Number";
    SceneObject& object = Instantiate(*_brokenLockTemplate, Owner().Position(), Owner().Rotation());
    auto& broken = *object.GetComponent<Ruver2048::MaterialChanger>();
    for (const Link<Drawable>& ball : broken.Renders()) ball->SetEnabled(Renderer()->Owner().IsActiveSelf());
    broken.SetMaterial(*PieceSharedMaterial());
    for (const ShaderProperty& color : kColors) broken.SetColor(color, Renderer()->Properties().GetColor(color));
    broken.SetFloat(kNumber, Renderer()->Properties().GetFloat(kNumber));
}
