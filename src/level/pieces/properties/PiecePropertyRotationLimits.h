#pragma once
#include "level/pieces/properties/PieceProperties.h"
#include "level/pieces/properties/RotationPieceData.h"
#include "shooter/physics/PieceLimitRotationBehavior.h"

// How a piece lies at first, and how far it may turn.
class PiecePropertyRotationLimits : public PieceProperty {
public:
    PiecePropertyRotationLimits(const RotationPieceData& rotationPieceData,
                                PieceLimitRotationBehavior& pieceLimitRotationBehavior)
        : _rotationPieceData(rotationPieceData), _pieceLimitRotationBehavior(&pieceLimitRotationBehavior) {}

protected:
    void OnApplyProperty() override { _pieceLimitRotationBehavior->SetLimitRotationPieceData(_rotationPieceData); }
    void OnUnapplyProperty() override { _pieceLimitRotationBehavior->DisableJoint(); }

private:
    RotationPieceData _rotationPieceData;
    PieceLimitRotationBehavior* _pieceLimitRotationBehavior;
};
