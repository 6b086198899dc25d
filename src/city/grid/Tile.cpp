#include "city/grid/Tile.h"

#include "engine/animation/tweens/Tween.h"

REGISTER_COMPONENT(Tile);

void Tile::SetState(TileStates state, bool animated) {
    _tileState = state;
    const bool grows = state == TileStates::Normal && animated;
    Owner().SetLocalScale(Vec3(grows || state == TileStates::Tutorial ? 0 : 1));
    if (state == TileStates::Tutorial) return;
    _selectedTile->SetActive(state == TileStates::Selected);
    _normalTile->SetActive(state == TileStates::Normal);
    if (grows) Tween::ScaleTo(Owner(), Vec3(1), 0.5f);
}
