#pragma once
#include "engine/data/FieldTable.h"

// How welcome a piece is as the partner of a merge.
struct PieceMergeValue {
    float _value = 0;
    bool _blockChain = false;  // what could follow doesn't count

    float Value() const { return _value; }
    bool BlockChain() const { return _blockChain; }
    FIELDS(_value, _blockChain)
};
