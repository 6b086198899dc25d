#pragma once
#include "engine/data/FieldTable.h"
#include "engine/scene/SceneObject.h"

class ProductPackageDefinition;
class Sprite;
namespace Tamber::Data::Remote::Config::Model {
class RCM_Product;
}
enum class ERewardType;
enum class PreLevelBoosterType { None = -1, Firework = 0, Dynamite = 1, Star = 2, SuperStar = 3 };
ENUM_NAMES(PreLevelBoosterType, None, Firework, Dynamite, Star, SuperStar)

// A power-up that the player can take into a level: what a new player gets of it, from which level on, and what sells
// more.
class PreLevelBoosterDef {
public:
    using PreLevelBoosterType = ::PreLevelBoosterType;
    using enum ::PreLevelBoosterType;

    PreLevelBoosterType Type() const { return _type; }
    int InitialAmount() const { return _initialAmount; }
    int UnlockLevel() const { return _unlockLevel; }
    Sprite* Icon() const { return _icon.Get(); }
    const std::string& ProductId() const { return _productId; }
    // None as long as the configuration doesn't sell it.
    const std::shared_ptr<ProductPackageDefinition>& ProductDefinition() const { return _productDefinition; }
    void CreateProductDefinition(const Tamber::Data::Remote::Config::Model::RCM_Product& remoteProduct);

    // The one that a reward gives, for good or for a while; None for any other reward. And back.
    static PreLevelBoosterType GetPreLevelBoosterFromReward(ERewardType reward);
    static ERewardType GetRewardFromPreLevelBooster(PreLevelBoosterType type, bool isInfinite);

    FIELDS(_type, _initialAmount, _unlockLevel, _icon, _productId)

private:
    PreLevelBoosterType _type = None;
    int _initialAmount = 0;
    int _unlockLevel = 1;
    Link<Sprite> _icon;
    std::string _productId;
    std::shared_ptr<ProductPackageDefinition> _productDefinition;
};
