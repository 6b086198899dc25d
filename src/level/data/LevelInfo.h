#pragma once
#include <memory>

#include "engine/data/FieldTable.h"

class LevelDefinition;

enum class LevelLabelingType : int { None = -1, Normal = 0, Hard = 1, SuperHard = 2 };
ENUM_NAMES(LevelLabelingType, None, Normal, Hard, SuperHard)

enum class LevelSource { Progression, Random, BonusFruits, Challenge };

// A level to be played, or played before: its number, how hard it is, and how it was chosen.
struct LevelInfo {
    int level = 1;
    std::shared_ptr<LevelDefinition> definition;  // none when its file couldn't be read
    LevelLabelingType labeling = LevelLabelingType::Normal;
    LevelSource source = LevelSource::Progression;
};
