#include "layers/eaters/kinds/PieceLayerLock.h"

#include "layers/balls/FruitSkin.h"

REGISTER_COMPONENT(PieceLayerLock);

void PieceLayerLock::RegisterTriggers() {
    if (PieceLayerDef()->RoomLock()) return;
    RegisterTrigger(TriggerTypes::BoosterHammer, [this](PieceLayerTrigger::Arguments) { DisableLayer(); });
}

void PieceLayerLock::SetNextBallToEat() {
    PieceLayerBallEaterBase::SetNextBallToEat();
    if (FruitSkin::IsOn() && Lives() > 0)
        FruitSkin::Paint(BallEaterRenderer(), CurrentBallToEat().GetTierGlobal(), _fruitsTintColors,
                         _fruitsSpecularColors, _fruitsEmissionColors);
}
