/*
 * Defines the layer types of balls, each tied to its PieceLayerTypes value through LayerDefOf. The
 * numbered and goal balls state their merge rules here, while the others take theirs from
 * PieceLayerPowerupDef.
 */
#pragma once
#include "pieces/layers/definitions/PieceLayerPowerupDef.h"

// A numbered ball.
class PieceLayerMergeDef : public LayerDefOf<PieceLayerMergeDef, PieceLayerTypes::Merge> {
public:
    bool IsMergeable() const override { return true; }
    bool CreateOnMerge() const override { return true; }
};

// A ball that is to be collected.
class PieceLayerGoalDef : public LayerDefOf<PieceLayerGoalDef, PieceLayerTypes::Goal> {
public:
    bool IsMergeable() const override { return true; }
    bool CreateOnMerge() const override { return true; }
};

// A ball that pays coins when it is merged; level files don't say how many.
class PieceLayerGoldenDef : public LayerDefOf<PieceLayerGoldenDef, PieceLayerTypes::Golden, PieceLayerPowerupDef> {
public:
    int MinCoins() const { return _minCoins; }
    int MaxCoins() const { return _maxCoins; }
    // Stores both numbers as they come, so the caller has to keep least no greater than most.
    // Without a call the range is 3 to 6.
    void SetCoins(int least, int most) { _minCoins = least, _maxCoins = most; }

private:
    int _minCoins = 3, _maxCoins = 6;
};

// This type and the three after it add nothing to PieceLayerPowerupDef but their own type value,
// which tells them apart.
class PieceLayerDynamiteDef
    : public LayerDefOf<PieceLayerDynamiteDef, PieceLayerTypes::Dynamite, PieceLayerPowerupDef> {};
class PieceLayerFireworkDef
    : public LayerDefOf<PieceLayerFireworkDef, PieceLayerTypes::Firework, PieceLayerPowerupDef> {};
class PieceLayerStarDef : public LayerDefOf<PieceLayerStarDef, PieceLayerTypes::Star, PieceLayerPowerupDef> {};
class PieceLayerSuperStarDef
    : public LayerDefOf<PieceLayerSuperStarDef, PieceLayerTypes::SuperStar, PieceLayerPowerupDef> {};
