#include "layers/eaters/kinds/PresentBoxRenderer.h"

#include "pieces/looks/PiecesSkinData.h"
#include "presentation/animation/flights/TransformAnimationData.h"

REGISTER_COMPONENT(PresentBoxRenderer);

namespace {
const ShaderProperty kTint = "_TintColor", kEmission = "_EmissionColor", kNumberShown = "_Number";
constexpr int kHighest = 2048;
}  // namespace

void PresentBoxRenderer::Init(PieceRenderer&, const PieceValue&, int health) {
    _previousPieceValue = -1;
    _animationActions.clear();
    for (int i = 0; i < int(_healthPieces.size()); ++i) _healthPieces[i]->Enable(i < health);
    for (const Link<Drawable>& renderer : _renderers) renderer->SetEnabled(true);
}

void PresentBoxRenderer::InitForUi(UIType) {
    for (int i = 1; i < int(_healthPieces.size()); ++i) _healthPieces[i]->Enable(false);
    for (const Link<Drawable>& renderer : _renderers) renderer->SetEnabled(false);
}

// --- the ball that it wants

void PresentBoxRenderer::UpdateBallToEat(const PieceValue& value) {
    _previousTintColor = _renderers.front()->Properties().GetColor(kTint);
    _previousEmissionColor = _renderers.front()->Properties().GetColor(kEmission);
    if (value.PieceValueInScale() == _previousPieceValue) return;

    const PieceRenderData& look = _piecesRenderData->GetRenderData(value);
    if (value.PieceValueInScale() == kHighest)
        ChangeMaterial(*look.Material());
    else if (_previousPieceValue == kHighest)
        ChangeMaterial(*_presentBoxMaterial);
    for (int i = 0; i < _limitOfRenderersThatChangeColorDependingOnPiece; ++i) {
        _renderers[i]->Properties().SetColor(kTint, look.MaterialProperties().TintColor);
        _renderers[i]->Properties().SetColor(kEmission, look.MaterialProperties().EmissionColor);
    }
    _renderers[_indexNumberSlotRenderer]->Properties().SetFloat(kNumberShown, float(value.GetTierGlobal()));
    _previousPieceValue = value.PieceValueInScale();
}

void PresentBoxRenderer::ChangeMaterial(Material& material) {
    for (int i = 0; i < _limitOfRenderersThatChangeColorDependingOnPiece; ++i)
        _renderers[i]->SetSharedMaterial(&material);
}

void PresentBoxRenderer::EatBall(SceneObject& ball, Callback onEaten) {
    PullIn(ball, _renderers[_indexNumberSlotRenderer]->Owner(), _eatenBallTransformAnimationData, std::move(onEaten));
}

// --- what is left of it

void PresentBoxRenderer::OnDamaged(int currentHealth) {
    if (currentHealth > 0) _myAnimator->SetTrigger("Hit");
    if (currentHealth >= int(_healthPieces.size())) return;  // it wants more balls than it has bows
    PieceLayerLifePart& part = *_healthPieces[currentHealth];
    part.Show(currentHealth > 0 ? AnimationActions() : _animationActions);
    if (currentHealth > 0) {
        part.SetShaderColors(_previousTintColor, _previousEmissionColor);
        part.SetParentTransform(Owner());
    }
}

void PresentBoxRenderer::DestroyEffect() {
    OnDamaged(0);
    for (const Link<PieceLayerLifePart>& part : _healthPieces) part->Enable(false);
    for (const Link<Drawable>& renderer : _renderers) renderer->SetEnabled(false);
}
