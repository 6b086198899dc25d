#pragma once
#include "engine/render/text/Font.h"

// All letters that were ever drawn, as distance fields on one texture. Letters are known by numbers, so that a text can
// be set and measured before any of them is drawn.
class GlyphAtlas {
public:
    static int NumberOf(const Font::Letter& letter);
    static const Font::Letter& LetterOf(int number);

    struct Place {
        Rect pixels;  // on the texture
        Rect box;     // of the whole field, from the pen's place, in shares of the font size
    };
    static const Place& PlaceOf(int number);  // empty for a space
    static void Prepare(char32_t letter);     // of the usual font, before it is needed
    static unsigned Texture();                // with all that has been placed so far
    static Vec2 Size();

    static void Reset();
};
