#include "economy/rewards/RewardPanel.h"

#include "core/time/TimeUtils.h"
#include "economy/rewards/RewardDefinition.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"

REGISTER_COMPONENT(RewardPanel);

void RewardPanel::Init(Sprite* sprite, ERewardType type, int amount, bool showIncrement) {
    _powerupIcon->sprite = sprite;
    _rewardType = type;
    _showIncrement = showIncrement;
    SetAmount(amount);
}

void RewardPanel::SetAmount(int amount) { SetLabel(AmountText(amount)); }
void RewardPanel::SetLabel(std::string_view text) { _label->SetText(text); }

// A building needs no number: its picture takes the middle.
std::string RewardPanel::AmountText(int amount) const {
    if (_rewardType == ERewardType::SpecialBuilding) {
        RectTransform::Of(_powerupIcon->Owner()).anchoredPosition = Vec2(0);
        return {};
    }
    const std::string_view prefix = _showIncrement ? "+" : "";
    if (RewardDefinition::IsInfiniteReward(_rewardType))
        return fmt::format("{}{}", prefix, TimeUtils::FormatTime(float(amount)));
    if (_rewardType == ERewardType::Coins || _showIncrement) return fmt::format("{}{}", prefix, amount);
    return fmt::format("x{}", amount);
}

void RewardPanel::ShowRewardTooltip() {
    if (std::exchange(_isTooltipShown, true)) return;
    Owner().SetActive(true);
    RunTooltip();
}

Routine RewardPanel::RunTooltip() {
    constexpr float kScaleTime = 0.2f;
    Owner().SetLocalScale(Vec3(0));
    Tween::ScaleTo(Owner(), Vec3(1), kScaleTime);
    co_await Seconds(kScaleTime + _tooltipDuration);
    _isTooltipShown = false;
    Tween::ScaleTo(Owner(), Vec3(0), kScaleTime).Then([this] {
        if (!_isTooltipShown) Owner().SetActive(false);
    });
}
