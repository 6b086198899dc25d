#pragma once
#include "engine/data/FieldTable.h"

enum class ERewardType;
enum class PreLevelBoosterType { None = -1, Firework = 0, Dynamite = 1, Star = 2, SuperStar = 3 };
ENUM_NAMES(PreLevelBoosterType, None, Firework, Dynamite, Star, SuperStar)

// A power-up that the player can take into a level: what a new player gets of it, and from which level on.
class PreLevelBoosterDef {
public:
    using PreLevelBoosterType = ::PreLevelBoosterType;
    using enum ::PreLevelBoosterType;

    PreLevelBoosterType Type() const { return _type; }
    int InitialAmount() const { return _initialAmount; }
    int UnlockLevel() const { return _unlockLevel; }
    const std::string& ProductId() const { return _productId; }

    // The one that a reward gives, for good or for a while; None for any other reward.
    static PreLevelBoosterType GetPreLevelBoosterFromReward(ERewardType reward);

    FIELDS(_type, _initialAmount, _unlockLevel, _productId)

private:
    PreLevelBoosterType _type = None;
    int _initialAmount = 0;
    int _unlockLevel = 1;
    std::string _productId;  // of the product that sells it
};
