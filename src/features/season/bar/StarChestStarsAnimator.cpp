#include "features/season/bar/StarChestStarsAnimator.h"

#include "core/services/BreadcrumbsLogger.h"
#include "economy/rewards/flights/FlyingToTargetUIElement.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/ui/Interface.h"

REGISTER_COMPONENT(StarChestStarsAnimator);

void StarChestStarsAnimator::SpawnEarnedStars(int count, int neededStars, RectTransform& icon,
                                              std::function<void(bool)> onFinished) {
    constexpr float kStaysAfterwards = 3;
    const Vec2 target = PointOf(icon);
    for (int i = 0; i < count; ++i) {
        auto& star = Instantiate(*toTargetUIElementTemplate, Owner().Parent());
        star.Owner().SetActive(true);
        star.NeedDestroyOnDisable = true;
        const bool crash = i >= neededStars;
        StartInitialAnimationForStar(star, std::size_t(i), [=, this, star = Ref(star)] {
            star->FlyToTarget(Vec3(RectTransform::Of(star->Owner()).anchoredPosition, 0), Vec3(target, 0),
                              starsFlyAnimationTime, starsFlyAnimationDelay, kStaysAfterwards,
                              [=] { onFinished(crash); });
        });
    }
}

void StarChestStarsAnimator::StartInitialAnimationForStar(FlyingToTargetUIElement& star, std::size_t index,
                                                          std::function<void()> onThere) {
    BreadcrumbsLogger::Log(fmt::format("StarChestStarsAnimator::StartInitialAnimationForStar with index {}", index));
    const Vec2 from = PointOf(*initialSpawnTransform);
    const Vec2 to = index < starSpawnTransforms.size() ? PointOf(*starSpawnTransforms[index]) : Vec2(0);
    const float delay = index < starsAnimationDelay.size() ? starsAnimationDelay[index] : 0;
    auto& place = RectTransform::Of(star.Owner());
    place.anchoredPosition = from;
    Tween::Between(star.Owner(), from, to, starsInitialAnimationTime,
                   [&place](const Vec2& point) { place.anchoredPosition = point; })
        .With(showAnimationPositionCurve)
        .After(delay)
        .Then(std::move(onThere));
}

Vec2 StarChestStarsAnimator::PointOf(RectTransform& place) const {
    return Interface::ScreenToPoint(Interface::WorldToScreen(place.Center()), RectTransform::Of(*Owner().Parent()));
}
