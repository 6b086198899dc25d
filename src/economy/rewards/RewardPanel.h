#pragma once
#include "economy/rewards/ERewardType.h"
#include "engine/tasks/Routine.h"

class Label;
class Picture;
class Sprite;

// One reward in a list: its picture and how much of it there is. It can also pop up for a moment, as a tooltip.
class RewardPanel : public Component {
public:
    Picture& Icon() const { return *_powerupIcon; }
    void Init(Sprite* sprite, ERewardType type, int amount, bool showIncrement);  // "+5" instead of "x5"
    void SetAmount(int amount);
    void SetLabel(std::string_view text);
    void ShowRewardTooltip();  // one at a time

    FIELDS(_powerupIcon, _label, _tooltipDuration)

private:
    std::string AmountText(int amount) const;
    Routine RunTooltip();

    Link<Picture> _powerupIcon;
    Link<Label> _label;
    float _tooltipDuration = 1;
    bool _isTooltipShown = false;
    ERewardType _rewardType = ERewardType::None;
    bool _showIncrement = false;
};
