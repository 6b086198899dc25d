#include "layers/eaters/kinds/PigRenderer.h"

#include "pieces/Piece.h"
#include "pieces/looks/PiecesSkinData.h"
#include "presentation/animation/flights/TransformAnimationData.h"

REGISTER_COMPONENT(PigRenderer);

void PigRenderer::Init(PieceRenderer&, const PieceValue&, int) { _hatRenderer->Owner().SetActive(true); }

void PigRenderer::UpdateBallToEat(const PieceValue& value) {
    static const ShaderProperty kNumber = "_Number";
    const PieceRenderData& look = _piecesRenderData->GetRenderData(value);
    _crumbs = look.ParticlesColor();
    _hatRenderer->SetSharedMaterial(look.Material());
    SetPieceProperties(look.MaterialProperties(), _hatRenderer.Get());
    _hatRenderer->Properties().SetFloat(kNumber, float(value.GetTierGlobal()));
}

void PigRenderer::EatBall(SceneObject& ball, Callback onEaten) {
    _pigAnimationController->StartEatAnimation(_crumbs, std::move(onEaten));
    PullIn(ball, _pigAnimationController->EatenBallDestination(), _eatenBallAnimationData, [eaten = Ref(ball)] {
        if (eaten) eaten->SetActive(false);
    });
}

void PigRenderer::SetHit() {
    if (!_pigAnimationController->Eating()) _pigAnimationController->SetBallHit();
}

void PigRenderer::DestroyEffect() {
    Instantiate(*_farewellFX, Owner().Position(), kNoRotation);
    _pigAnimationController->Stop();
}

void PigRenderer::InitForUi(UIType type) {
    _hatRenderer->Owner().SetActive(false);
    if (type == UIType::Gameplay) _pigAnimationController->SetFlyingAnimation();
    if (type == UIType::Goal) Owner().SetLocalScale(_uiScale);
}

void PigRenderer::ResetFromUi() {
    _hatRenderer->Owner().SetActive(true);
    Owner().SetLocalScale(Vec3(0));
}
