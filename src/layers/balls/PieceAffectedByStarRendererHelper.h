#pragma once
#include "presentation/animation/CommonAnimator.h"

// One way in which a piece shows that a star will reach it, and how it turns back.
struct PieceAffectedByStarRendererParameters {
    EAnimationType _animationType = EAnimationType::Color;
    Link<IAnimationData> _affectedByStarAnimationData, _unaffectedByStarAnimationData;
    bool _useCustomMesh = false;
    std::vector<Link<Drawable>> _customMeshes;
    std::vector<Link<Drawable>> _materialsToBeAffected;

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
    std::vector<Link<CommonAnimator>> _animators;
    int _affectedByStarCounter = 0;
};
