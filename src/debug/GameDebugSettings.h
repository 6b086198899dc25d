#pragma once
#include <memory>

#include "engine/data/FieldTable.h"

class LevelDefinition;

// What testers and scripts change about the game while it runs.
struct GameDebugSettings {
    std::shared_ptr<LevelDefinition> testLevelDefinition;  // played in place of the player's level
    bool automaticShooter = false;                         // shoots whenever it can
    std::string GitCommandShortHash;

    FIELDS(GitCommandShortHash)
};
