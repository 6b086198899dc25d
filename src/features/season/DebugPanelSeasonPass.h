#pragma once
#include "debug/panel/OptionContainer.h"

class SeasonPassSystem;

// Lets testers pass the weeks of a season in seconds.
class DebugPanelSeasonPass : public DebugPanels::OptionContainer {
public:
    explicit DebugPanelSeasonPass(SeasonPassSystem& system);

private:
    int _starsAmount = 3;
};
