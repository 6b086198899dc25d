#pragma once
#include "engine/render/Texture.h"

// Small pictures share large sheets, and all sheets are layers of one texture: whatever is made of them can be drawn
// together.
class PictureAtlas {
public:
    struct Place {
        int sheet = -1;            // none: it is big, or was made while playing, and has a texture of its own
        unsigned own = 0;          // that one; 0 without a graphics processor
        Vec2 corner{0}, pixel{0};  // of the picture within the sheet; and the size of one pixel, as shares of the sheet

        const PictureOutline* outline = nullptr;  // of one in a sheet

        bool IsThere() const { return sheet >= 0 || own; }
    };
    static Place Find(Texture& picture);
    static void Forget(Texture& picture);
    static unsigned Sheets();
    static void Reset();
};
