#pragma once
#include "economy/rewards/ERewardType.h"
#include "engine/scene/SceneObject.h"

class Label;
struct RewardDefinition;

// The picture that stands for a kind of reward.
struct ShopRewardData {
    ERewardType type = ERewardType::None;
    Link<SceneObject> icon;
    FIELDS(type, icon)
};

// One reward of a product: its picture and how much of it there is.
class ShopItem : public Component {
public:
    void Init(const RewardDefinition& reward);

    FIELDS(_amountText, _icons)

private:
    Link<Label> _amountText;
    std::vector<ShopRewardData> _icons;
};
