#include "economy/shop/screen/ShopItem.h"

#include "economy/rewards/RewardDefinition.h"
#include "engine/ui/graphics/Label.h"

REGISTER_COMPONENT(ShopItem);

void ShopItem::Init(const RewardDefinition& reward) {
    const auto shown = std::ranges::find(_icons, reward.Type, &ShopRewardData::type);
    if (shown != _icons.end()) shown->icon->SetActive(true);
    _amountText->SetText(fmt::format("x{}", reward.Amount));
}
