#pragma once
#include "engine/data/Fields.h"

class PieceDefinition;

// What the score of a level counts.
namespace ClearScoreMessages {

struct OnMergeMessage {
    const PieceDefinition* pieceDef = nullptr;
    int scoreAdded = 0;
};

struct OnBlockedRemovedMessage {
    const PieceDefinition* pieceDef = nullptr;
    int scoreAdded = 0;
};

struct OnComboMessage {
    int steps = 0;
    int scoreAdded = 0;

    FIELDS(steps, scoreAdded)
};

}  // namespace ClearScoreMessages
