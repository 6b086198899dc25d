#pragma once
#include "engine/scene/SceneObject.h"

// The looks of a tile, by the neighbours that belong to its patch.
class PieceLayerTiledRendererHelper {
public:
    // A digit for each side, 1 where there is a neighbour: left, below, right, above.
    enum class EVisualType : int {
        Solo = 0,
        Top = 1110,
        Right = 1101,
        Down = 1011,
        Left = 111,
        Top_Right = 1100,
        Top_Left = 110,
        Bot_Right = 1001,
        Bot_Left = 11,
        Horizontal = 1010,
        Vertical = 101,
        Hole_Top = 1,
        Hole_Right = 10,
        Hole_Bot = 100,
        Hole_Left = 1000,
        Surrounded = 1111
    };
    struct Side {
        Vec3 direction;
        int visualType;
    };
    static constexpr Side kSides[] = {{{0, 1, 0}, 1}, {{1, 0, 0}, 10}, {{0, -1, 0}, 100}, {{-1, 0, 0}, 1000}};

    struct TileInfo {
        EVisualType _visualType = EVisualType::Solo;
        Link<SceneObject> _visual;
        float _rotationZ = 0;
        FIELDS(_visualType, _visual, _rotationZ)
    };
};
ENUM_NAMES(PieceLayerTiledRendererHelper::EVisualType, Solo, Top, Right, Down, Left, Top_Right, Top_Left, Bot_Right,
           Bot_Left, Horizontal, Vertical, Hole_Top, Hole_Right, Hole_Bot, Hole_Left, Surrounded)
