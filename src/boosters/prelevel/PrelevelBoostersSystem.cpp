#include "boosters/prelevel/PrelevelBoostersSystem.h"

#include "engine/base/Random.h"
#include "pieces/PieceDefinition.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"

REGISTER_ASSET(PrelevelBoostersSystem);

PreLevelBoosterType PrelevelBoostersSystem::GetRvShooterRandomBooster() const {
    std::vector<PreLevelBoosterType> offered;
    for (const PreLevelBoosterDef& booster : PreLevelBoosterDefs())
        if (booster.Type() != PreLevelBoosterType::SuperStar) offered.push_back(booster.Type());
    return offered.empty() ? PreLevelBoosterType::Firework
                           : offered[std::size_t(Random::Range(0, int(offered.size())))];
}

void PrelevelBoostersSystem::ModifyPiece(PieceDefinition& piece, PreLevelBoosterType type) const {
    static const std::map<PreLevelBoosterType, PieceLayerTypes> kLayers{
        {PreLevelBoosterType::Firework, PieceLayerTypes::Firework},
        {PreLevelBoosterType::Dynamite, PieceLayerTypes::Dynamite},
        {PreLevelBoosterType::Star, PieceLayerTypes::Star},
        {PreLevelBoosterType::SuperStar, PieceLayerTypes::SuperStar}};
    if (const auto found = kLayers.find(type); found != kLayers.end())
        piece.AddLayerDef(PieceLayerDefsFactory::CreatePieceLayerDef(found->second));
}
