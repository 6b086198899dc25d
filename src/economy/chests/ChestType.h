#pragma once
#include "engine/data/FieldTable.h"

// The kinds of chests: each has a look of its own.
enum class ChestType { None = 0, Small = 1, Premium = 2, Tier1 = 3, Tier2 = 4, Tier3 = 5, Tier4 = 6, Balloon = 7 };
ENUM_NAMES(ChestType, None, Small, Premium, Tier1, Tier2, Tier3, Tier4, Balloon)
