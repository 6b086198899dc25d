#include "layers/eaters/kinds/PieceLayerLock.h"

#include "layers/balls/FruitSkin.h"
#include "level/pieces/looks/PiecesSkinData.h"

REGISTER_COMPONENT(PieceLayerLock);

void PieceLayerLock::RegisterTriggers() {
    if (PieceLayerDef()->RoomLock()) return;
    RegisterTrigger(TriggerTypes::BoosterHammer, [this](PieceLayerTrigger::Arguments) { DisableLayer(); });
}

void PieceLayerLock::SetNextBallToEat() {
    PieceLayerBallEaterBase::SetNextBallToEat();
    if (!FruitSkin::IsOn() || Lives() <= 0) return;
    PieceLayerRenderer()->ClearNumber();
    const std::size_t index = std::size_t(CurrentBallToEat().GetTierGlobal()) - 1;
    if (index >= std::min({_fruitsTintColors.size(), _fruitsSpecularColors.size(), _fruitsEmissionColors.size()}))
        return;
    PieceLayerRenderer()->SetPieceProperties(
        {_fruitsTintColors[index], _fruitsEmissionColors[index], _fruitsSpecularColors[index], 1});
}
