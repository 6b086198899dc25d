#include "economy/chests/ChestRewardRarity.h"

#include "engine/base/Random.h"
#include "engine/ui/graphics/Label.h"

REGISTER_COMPONENT(ChestRewardRarity);

void ChestRewardRarity::Awake() {
    if (_updateRarityOnStart) UpdateRarity(_rarity, true, true);
}

void ChestRewardRarity::UpdateRarity(RarityCard rarity, bool isBack, bool updateFontColor) {
    _rarity = rarity;
    if (rarity == RarityCard::Count) return;
    const auto shown = std::size_t(rarity);
    const Link<SceneObject>* const backs[] = {&_rarityCommonBack, &_raritySilverBack, &_rarityGoldBack};
    const Link<SceneObject>* const fronts[] = {&_rarityCommonFront, &_raritySilverFront, &_rarityGoldFront};
    for (std::size_t i = 0; i < std::size(backs); ++i) {
        (*backs[i])->SetActive(i == shown && isBack);
        (*fronts[i])->SetActive(i == shown && !isBack);
    }
    const Color* const colors[] = {&_rarityCommonAmountColor, &_raritySilverAmountColor, &_rarityGoldAmountColor};
    if (updateFontColor && _nameLabel) _nameLabel->color = *colors[shown];
}

ChestRewardRarity::RarityCard ChestRewardRarity::GetRandomRarity() {
    return RarityCard(Random::Range(0, int(RarityCard::Count)));
}
