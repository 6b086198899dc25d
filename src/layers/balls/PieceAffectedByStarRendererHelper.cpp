/*
 * Counts the stars that are about to reach a piece and plays the matching animations on it. Init
 * ties it to an owner and a drawable; the first change of glow adds one animator for each entry of
 * _params, and DeInit destroys them.
 */
#include "layers/balls/PieceAffectedByStarRendererHelper.h"

void PieceAffectedByStarRendererHelper::Init(SceneObject& owner, Drawable* renderer) {
    DeInit();
    _owner = owner;
    _renderer = renderer;
    _affectedByStarCounter = 0;
}

void PieceAffectedByStarRendererHelper::DeInit() {
    _owner = nullptr;
    // The list is emptied before the animators go, so the next glow makes new ones.
    for (const Link<CommonAnimator>& animator : std::exchange(_animators, {})) {
        if (!animator) continue;
        animator->DeInit();
        animator->Destroy();
    }
}

void PieceAffectedByStarRendererHelper::OnAffectedByStar() {
    if (++_affectedByStarCounter > 0) OnAffectedCommon(true);
}

void PieceAffectedByStarRendererHelper::OnUnAffectedByStar() {
    // With two stars near, the first to leave brings the count to 1 and the glow stays; the second
    // brings it to 0 and turns it back.
    if (--_affectedByStarCounter <= 0) OnAffectedCommon(false);
}

void PieceAffectedByStarRendererHelper::OnAffectedCommon(bool affected) {
    if (!_owner) return;
    while (_animators.size() < _params.size()) _animators.emplace_back(_owner->AddComponent<CommonAnimator>());
    for (std::size_t i = 0; i < _params.size(); ++i) {
        const PieceAffectedByStarRendererParameters& one = _params[i];
        _animators[i]->StartAnimation(
            one._useCustomMesh ? one._customMeshes : std::vector{_renderer},
            affected ? one._affectedByStarAnimationData.Get() : one._unaffectedByStarAnimationData.Get(),
            one._animationType);
    }
}
