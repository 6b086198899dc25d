#include "layers/balls/PieceAffectedByStarRendererHelper.h"

void PieceAffectedByStarRendererHelper::Init(SceneObject& owner, Drawable* renderer) {
    DeInit();
    _affectedByStarCounter = 0;
    for (PieceAffectedByStarRendererParameters& one : _params) {
        _animators.emplace_back(owner.AddComponent<CommonAnimator>());
        if (one._useCustomMesh)
            one._materialsToBeAffected = one._customMeshes;
        else
            one._materialsToBeAffected = {renderer};
    }
}

void PieceAffectedByStarRendererHelper::DeInit() {
    for (PieceAffectedByStarRendererParameters& one : _params) one._materialsToBeAffected.clear();
    for (const Link<CommonAnimator>& animator : _animators) {
        if (!animator) continue;
        animator->DeInit();
        animator->Destroy();
    }
    _animators.clear();
}

void PieceAffectedByStarRendererHelper::OnAffectedByStar() {
    if (++_affectedByStarCounter > 0) OnAffectedCommon(true);
}

void PieceAffectedByStarRendererHelper::OnUnAffectedByStar() {
    if (--_affectedByStarCounter <= 0) OnAffectedCommon(false);
}

void PieceAffectedByStarRendererHelper::OnAffectedCommon(bool affected) {
    if (_animators.size() < _params.size()) return;
    for (std::size_t i = 0; i < _params.size(); ++i) {
        const PieceAffectedByStarRendererParameters& one = _params[i];
        _animators[i]->StartAnimation(
            one._materialsToBeAffected,
            affected ? one._affectedByStarAnimationData.Get() : one._unaffectedByStarAnimationData.Get(),
            one._animationType);
    }
}
