#pragma once
#include "hud/level_end/won/ClearScoreLevelWonScreen.h"

class BonusFruitLevelsFeature;

// A bonus level is won: besides its stars it shows the coins that wait in the city.
class ClearScoreBonusFruitLevelWonScreen : public ClearScoreLevelWonScreen {
public:
    FIELDS_OF(ClearScoreLevelWonScreen, _bonusFruitLevelsFeature, _rewardCoinsCount)

protected:
    void OnInit() override;

private:
    Link<BonusFruitLevelsFeature> _bonusFruitLevelsFeature;
    Link<Label> _rewardCoinsCount;
};
