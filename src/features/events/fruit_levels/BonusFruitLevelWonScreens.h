#pragma once
#include "hud/level_end/won/ClearScoreLevelWonScreen.h"

class BonusFruitLevelsFeature;

// A bonus level is won: besides its stars the player sees the coins that wait for him in the city.

class BonusFruitLevelWonScreen : public LevelWonScreen {
public:
    FIELDS_OF(LevelWonScreen, _bonusFruitLevelsFeature, _rewardCoinsCount)

protected:
    void OnInit() override;

private:
    Link<BonusFruitLevelsFeature> _bonusFruitLevelsFeature;
    Link<Label> _rewardCoinsCount;
};

// The one that is shown: the stars are filled by the score and the moves left.
class ClearScoreBonusFruitLevelWonScreen : public ClearScoreLevelWonScreen {
public:
    FIELDS_OF(ClearScoreLevelWonScreen, _bonusFruitLevelsFeature, _rewardCoinsCount)

protected:
    void OnInit() override;

private:
    Link<BonusFruitLevelsFeature> _bonusFruitLevelsFeature;
    Link<Label> _rewardCoinsCount;
};
