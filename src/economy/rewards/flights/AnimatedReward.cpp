/*
 * Shows rewards as copies of a template, spread on a circle, each of which shows its picture and
 * amount and then flies off along a bow. The controller spawns the copies and counts them down; a
 * copy reports to it from OnDisable and not from the end of its routine. That way a flight that is
 * cut short counts as well, and the controller's callback still comes.
 */
#include "economy/rewards/flights/AnimatedReward.h"

#include "economy/rewards/flights/FlyingToTargetUIElement.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/streams/Timers.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Label.h"

REGISTER_COMPONENT(AnimatedReward);

// Null for a type that isn't listed, and also for one whose icon link is empty.
SceneObject* AnimatedReward::FindIcon(ERewardType type) const {
    const auto item = std::ranges::find(_items, type, &Item::type);
    return item == _items.end() ? nullptr : item->icon.Get();
}

std::string AnimatedReward::AmountText(ERewardType type, int amount) {
    constexpr int kMostInFull = 1000;
    if (amount <= 0 || type == ERewardType::SeasonPass || type == ERewardType::SeasonPassClaimed) return {};
    // The division drops the rest: 1000 is still written in full, while 2500 becomes "2k".
    if (type == ERewardType::Coins && amount > kMostInFull) return fmt::format("{}k", amount / kMostInFull);
    return RewardDefinition::GetStringAmount({type, amount});
}

void AnimatedReward::Animate(const Vec2& position, const std::optional<Vec3>& destination, ERewardType type, int amount,
                             std::function<void()> onFinished) {
    _onFinished = std::move(onFinished);
    RectTransform::Of(Owner()).anchoredPosition = position;
    RectTransform::Of(Owner()).Place();
    Owner().SetActive(true);
    // There is no check for null here, so the type must have passed ContainsReward before.
    FindIcon(type)->SetActive(true);
    const std::string text = AmountText(type, amount);
    _amountLbl->SetText(text);
    _amountLbl->Owner().SetActive(!text.empty());
    Run(destination);
}

Routine AnimatedReward::Run(std::optional<Vec3> destination) {
    SceneObject& label = _amountLbl->Owner();
    label.SetLocalScale(Vec3(0));
    Tween::ScaleTo(label, Vec3(_initialTextScale), _textScaleTime);
    // The tween isn't awaited, so this pause also covers the growing: with the defaults the label
    // grows for 0.75 s and stands at full size for 1.5 s. It then shrinks while the flight is
    // already under way.
    co_await Seconds(_textPauseScaleTime);
    Tween::ScaleTo(label, Vec3(0), _textScaleTime);

    // Without a destination both ends are the same point, the bow has no length, and the object
    // stays in place while its scale still follows the curve.
    const EarnedBow bow(Owner().Position(), destination.value_or(Owner().Position()));
    for (const double start = Clock::Now(); Clock::Now() - start < _flyingTime; co_await NextFrame()) {
        const float share = float(Clock::Now() - start) / _flyingTime;
        Owner().SetPosition(bow.At(_flyAnimationCurve.Evaluate(share)));
        Owner().SetLocalScale(Vec3(_flyScaleCurve.Evaluate(share)));
    }
    Owner().SetLocalScale(Vec3(_flyScaleCurve.Evaluate(1)));
    Owner().Destroy();
}

// Also when its screen went before it.
void AnimatedReward::OnDisable() {
    // Without a callback to call, as in a template that was never animated, the object is left
    // alone.
    if (!_onFinished) return;
    Owner().Destroy();
    // The member is emptied before the call, so being disabled again can't report the same reward
    // twice.
    std::exchange(_onFinished, {})();
}

void AnimatedRewardsController::SpawnAnimatedRewards(const std::vector<AnimatedRewardData>& rewards,
                                                     std::function<void()> onFinished) {
    const auto hasPicture = [this](const auto& data) { return _original.ContainsReward(data.Reward.Type); };
    // A single reward without a picture cancels the whole show. The callback is called without a
    // check, so it must not be empty.
    if (rewards.empty() || !std::ranges::all_of(rewards, hasPicture)) return onFinished();

    const int count = int(rewards.size());
    const float radius = count == 1 ? 0 : _original.ItemsAppearRadius();
    // Each item gets its own copy of this function, so the count is shared through a pointer.
    const auto itemDied = [remaining = std::make_shared<int>(count), onFinished = std::move(onFinished)] {
        if (--*remaining == 0) onFinished();
    };
    for (int i = 0; i < count; ++i) {
        // The first stands at the top. With four rewards and direction -1 the second has -90
        // degrees, which gives (radius, 0), to the right.
        const float angle = glm::radians(360.f / float(count) * float(i) * _original.ItemsAppearDirection());
        const Vec2 position = Vec2(-std::sin(angle), std::cos(angle)) * radius;
        // This may run after the controller is gone, so it takes copies and the template itself
        // rather than this. The template has to outlive the delays.
        const auto spawn = [root = _root, &original = _original, position, data = rewards[i], itemDied] {
            // With the root gone nothing can be shown, but the item must still be counted or
            // onFinished would never come.
            if (!root) return itemDied();
            Instantiate(original, root.Get())
                .Animate(position, data.Destination, data.Reward.Type, data.Reward.Amount, itemDied);
        };
        if (i == 0)
            spawn();
        else
            Timers::After(_original.SpawnDelayInterval() * float(i), spawn).Forget();
    }
}
