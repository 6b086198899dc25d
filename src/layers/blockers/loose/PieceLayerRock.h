/*
 * Two blockers that take all their splitting from the shared base; the rock adds an angular drag,
 * the yarn ball nothing.
 */
#pragma once
#include "layers/blockers/loose/PieceLayerDivisibleBlockerBase.h"

class PieceLayerRock : public PieceLayerDivisibleBlockerBase<PieceLayerRockDef> {
public:
    FIELDS_OF(PieceLayerDivisibleBlockerBase, _angularDrag)

protected:
    void OnEnableLayer() override;

private:
    float _angularDrag = 0;
};

class PieceLayerYarnBall : public PieceLayerDivisibleBlockerBase<PieceLayerYarnBallDef> {};
