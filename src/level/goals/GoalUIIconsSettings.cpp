#include "level/goals/GoalUIIconsSettings.h"

#include "engine/assets/Assets.h"
#include "engine/render/Sprite.h"

REGISTER_ASSET(GoalUIIconsSettings);

Sprite* GoalUIIconsSettings::GetSpriteByPieceDefinition(const PieceDefinition& definition) {
    for (const IconByType& entry : iconSettings)
        if (entry.definition.EqualsForGoalsUi(definition)) return entry.icon.Get();
    if (others) return others->GetSpriteByPieceDefinition(definition);
    Add({definition, nullptr});
    return nullptr;
}

Sprite* GoalUIIconsSettings::GetSpriteByPieceLayerType(PieceLayerTypes layerType,
                                                       const std::optional<PieceValue>& pieceValue) const {
    for (const IconByType& entry : iconSettings) {
        const auto& layers = entry.definition.PieceLayerDefinitions();
        if (!layers.empty() && layers.back()->LayerType() == layerType &&
            (!pieceValue || entry.definition.PieceValue() == *pieceValue))
            return entry.icon.Get();
    }
    return nullptr;
}
