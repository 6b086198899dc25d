#pragma once
#include "engine/render/Drawable.h"

// A part of the board as it stands in the scene: its frame, and the ground before which balls lie.
class LevelBoardPart : public Component {
public:
    Drawable* Bg() const { return _levelBoardBackground.Get(); }
    Drawable* Border() const { return _levelBoardBorder.Get(); }
    Bounds GetBounds() const { return _levelBoardBackground->WorldBounds(); }
    Vec3 GetCenter() const { return GetBounds().center; }
    bool Equals(const LevelBoardPart& other) const;

    FIELDS(_levelBoardBackground, _levelBoardBorder)

private:
    Link<Drawable> _levelBoardBackground, _levelBoardBorder;
};
