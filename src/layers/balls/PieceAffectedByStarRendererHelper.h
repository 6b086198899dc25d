#pragma once
#include "presentation/animation/CommonAnimator.h"

// One way in which a piece shows that a star will reach it, and how it turns back.
struct PieceAffectedByStarRendererParameters {
    EAnimationType _animationType = EAnimationType::Color;
    Link<IAnimationData> _affectedByStarAnimationData, _unaffectedByStarAnimationData;
    bool _useCustomMesh = false;
    std::vector<Link<Drawable>> _customMeshes;

    FIELDS(_animationType, _affectedByStarAnimationData, _unaffectedByStarAnimationData, _useCustomMesh, _customMeshes)
};

// Lets a piece glow while at least one star is about to reach it.
class PieceAffectedByStarRendererHelper {
public:
    void Init(SceneObject& owner, Drawable* renderer);
    void DeInit();
    void OnAffectedByStar();
    void OnUnAffectedByStar();
    void OnAffectedCommon(bool affected);

    FIELDS(_params)

private:
    std::vector<PieceAffectedByStarRendererParameters> _params;
    Link<SceneObject> _owner;  // none while it can't glow
    Link<Drawable> _renderer;
    std::vector<Link<CommonAnimator>> _animators;  // made when the first star comes near: most balls never need them
    int _affectedByStarCounter = 0;
};
