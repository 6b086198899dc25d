#pragma once
#include <memory>

#include "presentation/animation/ValueAnimations.h"

// Lets renderers flash, glow or change their colour for a while. Afterwards they look as before.
class CommonAnimator : public Component {
public:
    void StartAnimation(Drawable* renderer, IAnimationData* animationData, EAnimationType type);
    void StartAnimation(std::vector<Link<Drawable>> renderers, std::vector<Link<IAnimationData>> animationDatas,
                        EAnimationType type);
    void StartAnimation(std::vector<Link<Drawable>> renderers, IAnimationData* animationData, EAnimationType type);
    void StartAnimation(EAnimationType type);  // with what it holds
    void DeInit();

    FIELDS(_animationData, _animatedRenderers)

protected:
    void Update() override;
    void OnDestroy() override { DeInit(); }

private:
    void CreateOrOverride(const IAnimationData& data, EAnimationType type);

    std::vector<Link<IAnimationData>> _animationData;
    std::vector<Link<Drawable>> _animatedRenderers;
    std::vector<std::unique_ptr<CommonAnimation>> _animations;
    bool _running = false;
};
