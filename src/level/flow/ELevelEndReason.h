#pragma once
#include "engine/data/FieldTable.h"

// How an attempt at a level ended, for analytics.
enum class ELevelEndReason { Win, Quit, Retry, NoMoves };
ENUM_NAMES(ELevelEndReason, Win, Quit, Retry, NoMoves)
