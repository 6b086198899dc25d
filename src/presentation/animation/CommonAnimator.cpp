/*
 * Runs colour and number animations side by side and restores the looks when the last has ended.
 * The StartAnimation overloads lead to one that stores the renderers and data; each data entry
 * then overrides a fitting animation or makes a new one. Update steps them while _running is set,
 * and DeInit resets and drops them.
 */
#include "presentation/animation/CommonAnimator.h"

#include "engine/assets/Assets.h"

REGISTER_COMPONENT(CommonAnimator);
REGISTER_ASSET(ColorAnimationData);
REGISTER_ASSET(NumberAnimationData);

void CommonAnimator::StartAnimation(Drawable* renderer, IAnimationData* animationData, EAnimationType type) {
    StartAnimation(std::vector<Link<Drawable>>{renderer}, animationData, type);
}

void CommonAnimator::StartAnimation(std::vector<Link<Drawable>> renderers, IAnimationData* animationData,
                                    EAnimationType type) {
    StartAnimation(std::move(renderers), std::vector<Link<IAnimationData>>{animationData}, type);
}

void CommonAnimator::StartAnimation(std::vector<Link<Drawable>> renderers,
                                    std::vector<Link<IAnimationData>> animationDatas, EAnimationType type) {
    _animatedRenderers = std::move(renderers);
    _animationData = std::move(animationDatas);
    StartAnimation(type);
}

// Works on the renderers and data stored last, so called alone it plays them again.
void CommonAnimator::StartAnimation(EAnimationType type) {
    for (const Link<IAnimationData>& data : _animationData)
        if (data) CreateOrOverride(*data, type);
    // Set even if no data was there; the next Update then finds nothing running and cleans up.
    _running = true;
}

// The type must fit the data, because a failed cast to a reference throws.
void CommonAnimator::CreateOrOverride(const IAnimationData& data, EAnimationType type) {
    bool isOverridden = false;
    for (const std::unique_ptr<CommonAnimation>& animation : _animations) {
        // An animation that has ended but still waits in the list matches too, and is started
        // again.
        if (animation->Type() != type || !animation->AffectsSameMaterials(_animatedRenderers)) continue;
        animation->Override(data);
        isOverridden = true;
    }
    if (isOverridden) return;
    if (type == EAnimationType::Color)
        _animations.push_back(
            std::make_unique<ColorAnimation>(_animatedRenderers, dynamic_cast<const ColorAnimationData&>(data)));
    else
        _animations.push_back(
            std::make_unique<NumberAnimation>(_animatedRenderers, dynamic_cast<const NumberAnimationData&>(data)));
}

void CommonAnimator::Update() {
    if (!_running) return;
    // Worked out anew below: it stays true if at least one animation goes on.
    _running = false;
    for (const std::unique_ptr<CommonAnimation>& animation : _animations) {
        if (animation->Running()) animation->Update();
        // Asked again after the step, which may have been the last. Ended animations stay in the
        // list until all are done.
        _running |= animation->Running();
    }
    if (!_running) DeInit();
}

void CommonAnimator::DeInit() {
    // Must come before the clear, since the animations themselves hold the original values; this
    // also restores those cut short.
    for (const std::unique_ptr<CommonAnimation>& animation : _animations) animation->ResetToDefaultValues();
    _animations.clear();
    _running = false;
}
