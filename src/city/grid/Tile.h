#pragma once
#include "engine/scene/SceneObject.h"

// Marks a cell while a building is placed.
class Tile : public Component {
public:
    enum class TileStates { Normal, Selected, Tutorial };  // the last one hides it

    TileStates TileState() const { return _tileState; }
    void SetState(TileStates state, bool animated);

    FIELDS(_normalTile, _selectedTile)

private:
    Link<SceneObject> _normalTile, _selectedTile;
    TileStates _tileState = TileStates::Normal;
};
