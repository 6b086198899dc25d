#pragma once
#include "layers/eaters/PieceLayerBallEaterBase.h"

// A lock that opens for the balls it asks for, or on the way to the next room once the goals of this one are done.
class PieceLayerLock : public PieceLayerBallEaterBase<PieceLayerBallEaterDef> {
public:
    FIELDS_OF(PieceLayerBallEaterBase, _fruitsTintColors, _fruitsSpecularColors, _fruitsEmissionColors)

protected:
    void RegisterTriggers() override;
    void SetNextBallToEat() override;

private:
    std::vector<Color> _fruitsTintColors, _fruitsSpecularColors, _fruitsEmissionColors;  // by number
};
