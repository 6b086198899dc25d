#pragma once
#include "engine/data/FieldTable.h"

namespace Boosters {

// The tools of a running level.
enum class BoosterTypes { INVALID = 0, HAMMER = 1, HORIZONTAL_LINE_BLAST = 2, VERTICAL_LINE_BLAST = 3, MAGIC_WAND = 4 };

}  // namespace Boosters

ENUM_NAMES(Boosters::BoosterTypes, INVALID, HAMMER, HORIZONTAL_LINE_BLAST, VERTICAL_LINE_BLAST, MAGIC_WAND)
