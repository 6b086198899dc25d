/*
 * Adds health and size to a layer definition. SetHealth stops at 0: a health of 2 less a damage of
 * 3 is passed as -1 and stored as 0, which makes IsOK false.
 */
#pragma once
#include <algorithm>

#include "pieces/layers/definitions/PieceLayerDef.h"

// An obstacle that takes damage until its health is gone.
class PieceLayerBlockerDef : public PieceLayerDef {
public:
    int Health() const { return _health; }
    void SetHealth(int health) { _health = std::max(health, 0); }
    float Size() const { return _size; }
    void SetSize(float size) { _size = size; }

    std::string GetName() const override;
    bool IsOK() const override { return _health > 0; }

    FIELDS(_health, _size)

protected:
    int _health = 1;
    float _size = 1;
};
