#pragma once
#include "engine/data/FieldTable.h"

enum class ELevelEndReason { Win, Quit, Retry, NoMoves };
ENUM_NAMES(ELevelEndReason, Win, Quit, Retry, NoMoves)
