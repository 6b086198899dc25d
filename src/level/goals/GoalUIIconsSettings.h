#pragma once
#include <optional>

#include "engine/scene/DataAsset.h"
#include "pieces/PieceDefinition.h"

class Sprite;

// The pictures by which goals are shown.
class GoalUIIconsSettings : public DataAsset {
public:
    struct IconByType {
        PieceDefinition definition;
        Link<Sprite> icon;
        FIELDS(definition, icon)
    };

    // None when nobody drew one; asking is noted in the list, so that it can be seen what is missing.
    Sprite* GetSpriteByPieceDefinition(const PieceDefinition& definition);
    Sprite* GetSpriteByPieceLayerType(PieceLayerTypes layerType,
                                      const std::optional<PieceValue>& pieceValue = {}) const;
    void Add(IconByType entry) { iconSettings.push_back(std::move(entry)); }

    FIELDS(iconSettings, others, spriteSize)

private:
    std::vector<IconByType> iconSettings;
    Link<GoalUIIconsSettings> others;  // for what isn't in the list
    Vec2 spriteSize{200};
};
