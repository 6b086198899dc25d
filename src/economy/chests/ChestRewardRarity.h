#pragma once
#include "engine/render/Painter.h"
#include "engine/scene/SceneObject.h"

class Label;

// How rare a card looks: its frame on either side, and the colour of its name.
class ChestRewardRarity : public Component {
public:
    enum class RarityCard { Common, Silver, Gold, Count };

    RarityCard Rarity() const { return _rarity; }
    void UpdateRarity(RarityCard rarity, bool isBack, bool updateFontColor);
    static RarityCard GetRandomRarity();

    FIELDS(_nameLabel, _rarityCommonBack, _raritySilverBack, _rarityGoldBack, _rarityCommonFront, _raritySilverFront,
           _rarityGoldFront, _rarityCommonAmountColor, _raritySilverAmountColor, _rarityGoldAmountColor, _rarity,
           _updateRarityOnStart)

protected:
    void Awake() override;

private:
    Link<Label> _nameLabel;
    Link<SceneObject> _rarityCommonBack, _raritySilverBack, _rarityGoldBack;
    Link<SceneObject> _rarityCommonFront, _raritySilverFront, _rarityGoldFront;
    Color _rarityCommonAmountColor, _raritySilverAmountColor, _rarityGoldAmountColor;
    RarityCard _rarity = RarityCard::Common;
    bool _updateRarityOnStart = true;
};
ENUM_NAMES(ChestRewardRarity::RarityCard, Common, Silver, Gold, Count)
