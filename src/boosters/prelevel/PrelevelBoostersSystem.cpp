#include "boosters/prelevel/PrelevelBoostersSystem.h"

#include "pieces/PieceDefinition.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"

REGISTER_ASSET(PrelevelBoostersSystem);

void PrelevelBoostersSystem::ModifyPiece(PieceDefinition& piece, PreLevelBoosterType type) const {
    static const std::map<PreLevelBoosterType, PieceLayerTypes> kLayers{
        {PreLevelBoosterType::Firework, PieceLayerTypes::Firework},
        {PreLevelBoosterType::Dynamite, PieceLayerTypes::Dynamite},
        {PreLevelBoosterType::Star, PieceLayerTypes::Star},
        {PreLevelBoosterType::SuperStar, PieceLayerTypes::SuperStar}};
    if (const auto found = kLayers.find(type); found != kLayers.end())
        piece.AddLayerDef(PieceLayerDefsFactory::CreatePieceLayerDef(found->second));
}
