/*
 * Stands between a piece and what is seen of it: it sets triggers on the animator, spawns
 * particles, and passes material, number, grey scale and highlight on to the current layer look.
 * Most of those calls do nothing while there is no look. It also keeps links to two surrounding
 * effects, the sticky wall contact and the water, which it tells to disappear when the piece
 * leaves them. Init and DeInit frame one use of the piece, and DeInit returns everything to
 * neutral for the next.
 */
#include "pieces/looks/PieceRenderer.h"

#include "core/services/ServiceLocator.h"
#include "engine/render/drawables/TrailRenderer.h"
#include "layers/balls/FruitSkin.h"
#include "layers/fixtures/walls/StickyBoardWallContactVisualLayerController.h"
#include "layers/fixtures/water/WaterVFXForPieceController.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"
#include "pieces/looks/PieceRenderAnimatorHandler.h"
#include "presentation/animation/AnimatorWrapper.h"
#include "presentation/animation/RotationHelper.h"

REGISTER_COMPONENT(PieceRenderer);

void PieceRenderer::Awake() {
    _animatorWrapper = Owner().GetComponent<AnimatorWrapper>();
    // May be missing, which is why DeInit tests it; the animator is used without a test and must
    // be there.
    _rotationHelper = Owner().GetComponent<::RotationHelper>();
    _particlesManager = ServiceLocator::GetService<ParticlesManager>();
}

void PieceRenderer::Init() {
    Owner().SetActive(true);
    _isDeathHint = false;
}

// Clears what a former use left behind: the place, running scenes, the turn and the surrounding
// effects.
void PieceRenderer::DeInit() {
    Owner().SetLocalPosition(Vec3(0));
    Owner().SetLocalRotation(kNoRotation);
    Owner().SetLocalScale(Vec3(1));
    _animationHandler->DeInit();
    if (_rotationHelper) _rotationHelper->ResetAngle();
    // The effects vanish at once here, while the removals during play let them disappear in their
    // own way.
    if (_stickyBoardWallContactVisualLayerController) _stickyBoardWallContactVisualLayerController->DisappearInstant();
    if (_waterVFXForPieceController) _waterVFXForPieceController->DisappearInstant();
    // Must be emptied, or SetStickyBoardWallContactVisualLayer would take the old effect as still
    // present and refuse a new one.
    _stickyBoardWallContactVisualLayerController = nullptr;
    _waterVFXForPieceController = nullptr;
}

Material* PieceRenderer::PieceMaterial() const {
    return _pieceLayerRenderer ? _pieceLayerRenderer->PieceSharedMaterial() : nullptr;
}

// --- animations

void PieceRenderer::GoToIdle() {
    // Lets the next GoToDeathHint fire its trigger again.
    _isDeathHint = false;
    _animatorWrapper->SetTrigger("idle");
}

void PieceRenderer::InShooter() { _animatorWrapper->SetTrigger("spawn"); }

void PieceRenderer::GoToDeathHint() {
    // May be called repeatedly: the trigger is set only the first time, until GoToIdle or Init
    // clears the flag.
    if (!std::exchange(_isDeathHint, true)) _animatorWrapper->SetTrigger("deathHint");
}

void PieceRenderer::GoToDissapear() { _animatorWrapper->SetTrigger("disappear"); }

void PieceRenderer::SetSticked() { _animatorWrapper->SetTrigger("sticked"); }

namespace {
// As large as the piece was: it may be gone when the effect arrives.
Task<> GiveSize(Task<Ref<SceneObject>> spawning, Vec3 size) {
    const Ref<SceneObject> particle = co_await spawning;
    // The effect itself may also be gone by the time the wait is over, so it is tested before use.
    if (particle) particle->SetWorldScale(size);
}
}  // namespace

void PieceRenderer::PlayParticle(ParticlesManager::EParticleType type) {
    using enum ParticlesManager::EParticleType;
    constexpr float kDestroySeconds = 3, kOtherSeconds = 5;
    if (!_particlesManager) return;
    // Both are read now, before any waiting, since the piece may move, shrink or be reused while
    // the effect is on its way.
    const Vec3 place = Owner().Position(), size = Owner().WorldScale();
    // Only destruction and coin effects are given the piece's size; the others keep the size they
    // were spawned with. Destruction lasts 3 seconds and the remaining kinds 5.
    if (type == DESTROY_PIECE)
        GiveSize(_particlesManager->SpawnColorParticle(type, PieceMaterial(), _particlesColor, place, kDestroySeconds),
                 size);
    else if (type == REWARDED_COINS)
        GiveSize(_particlesManager->SpawnColorParticle(type, PieceMaterial(), _particlesColor, 0), size);
    else
        _particlesManager->SpawnColorParticle(type, PieceMaterial(), _particlesColor, place, kOtherSeconds);
}

// --- the look that it has now

void PieceRenderer::RotateTo(const Quat& rotation) {
    if (_pieceLayerRenderer) _pieceLayerRenderer->Owner().SetRotation(rotation);
}

void PieceRenderer::AddChild(SceneObject& child) { child.SetParent(&Owner()); }

void PieceRenderer::SetMaterial(Material* material) {
    if (_pieceLayerRenderer) _pieceLayerRenderer->SetMaterial(material);
}

// What shows, and the ball that shows within it.
std::vector<::PieceLayerRenderer*> PieceRenderer::ShownLooks() const {
    if (!_pieceLayerRenderer) return {};
    // Searched anew on each call, because a ball can be put inside the look or taken out between
    // two calls.
    return _pieceLayerRenderer->Owner().GetComponentsWithin<::PieceLayerRenderer>();
}

void PieceRenderer::ActivateGreyScale(float height) {
    for (::PieceLayerRenderer* look : ShownLooks()) look->ActivateGreyScale(height);
}

void PieceRenderer::UpdateGreyScale(float height) {
    for (::PieceLayerRenderer* look : ShownLooks()) look->UpdateGreyScale(height);
}

void PieceRenderer::DeactivateGreyScale() {
    for (::PieceLayerRenderer* look : ShownLooks()) look->DeactivateGreyScale();
}

void PieceRenderer::SetPieceNumber(::PieceLayerRenderer* renderer, int index) {
    // The number goes to the current look; the renderer passed in only has to be non-null. While
    // the fruit skin is on, no number is set.
    if (renderer && _pieceLayerRenderer && !FruitSkin::IsOn()) _pieceLayerRenderer->SetNumberIndex(index);
}

void PieceRenderer::RemovePieceNumber() {
    if (_pieceLayerRenderer) _pieceLayerRenderer->ClearNumber();
}

void PieceRenderer::ActivateHighlight(Material* material) {
    if (_pieceLayerRenderer) _pieceLayerRenderer->ActivateHighlight(material);
}

void PieceRenderer::DeactivateHighlight() {
    if (_pieceLayerRenderer) _pieceLayerRenderer->DeactivateHighlight();
}

// The trail is used without a test, so it must be linked. ResetFromUi switches it on again.
void PieceRenderer::InitForUi() { _trail->SetEnabled(false); }

void PieceRenderer::ResetFromUi() { _trail->SetEnabled(true); }

// --- what surrounds it

void PieceRenderer::SetStickyBoardWallContactVisualLayer(StickyBoardWallContactVisualLayerController* effect) {
    // The first effect stays until it is removed: another one offered meanwhile is ignored, and so
    // is null.
    if (_stickyBoardWallContactVisualLayerController || !effect) return;
    _stickyBoardWallContactVisualLayerController = effect;
    // The effect's renderers join the look's list, and so have to leave it again on removal.
    if (_pieceLayerRenderer) _pieceLayerRenderer->AddRenderers(effect->Renderers());
}

void PieceRenderer::RemoveStickyBoardWallContactVisualLayer() {
    // The link is emptied first, so a second removal finds nothing and returns.
    const auto effect = std::exchange(_stickyBoardWallContactVisualLayerController, nullptr);
    if (!effect) return;
    // The renderers leave the list before the effect starts to disappear, so later changes to the
    // look no longer reach them.
    if (_pieceLayerRenderer) _pieceLayerRenderer->RemoveRenderers(effect->Renderers());
    effect->Disappear();
}

void PieceRenderer::SetInWater(WaterVFXForPieceController* effect) { _waterVFXForPieceController = effect; }

void PieceRenderer::SetOutOfWater() {
    // Does nothing when the piece is not in water, so it can be called without asking first.
    if (const auto effect = std::exchange(_waterVFXForPieceController, nullptr)) effect->Disappear();
}
