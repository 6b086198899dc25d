#pragma once
#include "engine/data/FieldTable.h"

// How wide the number on a ball may be, and how much room it leaves around it.
struct NumbersPieceData {
    Vec2 _numberAspectRatioInterval{0, 4}, _numbersTextureMarginInterval{0.1f, 0.35f};
    FIELDS(_numberAspectRatioInterval, _numbersTextureMarginInterval)
};
