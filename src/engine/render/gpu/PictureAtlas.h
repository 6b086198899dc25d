#pragma once
#include "engine/render/Texture.h"

// Small pictures share large sheets, so that an interface full of icons is drawn in few calls.
class PictureAtlas {
public:
    struct Place {
        unsigned texture = 0;      // 0 without a graphics processor
        Vec2 corner{0}, pixel{0};  // of the picture within the sheet; and the size of one pixel, as shares of the sheet
    };
    static Place Find(Texture& picture);
    static void Forget(Texture& picture);
    static void Reset();
};
