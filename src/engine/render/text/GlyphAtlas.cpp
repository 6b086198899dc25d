/*
 * Keeps distance fields of letters on one sheet of 2048 by 1024 bytes in memory, with a texture
 * that copies it. NumberOf only numbers a letter; PlaceOf draws its field when first asked and
 * widens the range of changed rows; Texture sends those rows and empties the range. A letter
 * therefore shows only if Texture is called after PlaceOf. They share one static sheet.
 */
#include "engine/render/text/GlyphAtlas.h"

#include "engine/base/Log.h"
#include "engine/render/TextStyle.h"
#include "engine/render/gpu/Gpu.h"
#include "engine/render/gpu/Shelves.h"

namespace {
constexpr Vec2Int kSheet(2048, 1024);

struct Glyph {
    Font::Letter letter;
    GlyphAtlas::Place place;
    bool isPlaced = false;
};

struct GlyphSheet {
    // Growth is part of the key: one glyph in two strengths has two fields.
    std::map<std::tuple<FT_FaceRec_*, unsigned, float>, int> numbers;
    std::vector<Glyph> glyphs;
    Shelves shelves{kSheet};
    std::vector<std::uint8_t> values = std::vector<std::uint8_t>(std::size_t(kSheet.x) * kSheet.y);
    // From not below to means nothing is waiting, as here at the start.
    int changedFrom = kSheet.y, changedTo = 0;  // rows that the graphics processor doesn't have yet
    unsigned texture = 0;
    int life = 0;
};
GlyphSheet& Sheet() {
    static GlyphSheet sheet;
    return sheet;
}
}  // namespace

int GlyphAtlas::NumberOf(const Font::Letter& letter) {
    // The number is the index that the glyph gets in the vector, so both must grow together.
    const auto [found, isNew] =
        Sheet().numbers.try_emplace({letter.face, letter.index, letter.growth}, int(Sheet().glyphs.size()));
    if (isNew) Sheet().glyphs.push_back({letter, {}, false});
    return found->second;
}

const Font::Letter& GlyphAtlas::LetterOf(int number) { return Sheet().glyphs[number].letter; }

// The reference holds until NumberOf adds a letter, which may move the vector, or until Reset.
const GlyphAtlas::Place& GlyphAtlas::PlaceOf(int number) {
    Glyph& glyph = Sheet().glyphs[number];
    if (glyph.isPlaced) return glyph.place;
    // Set before drawing, so that a space or a letter without room isn't tried, or logged, at each
    // call.
    glyph.isPlaced = true;
    const DistanceField field = Font::FieldOf(glyph.letter, Font::kFieldSize, Font::kSpread);
    if (field.width == 0) return glyph.place;
    // The spare column and row keep linear filtering from mixing in a neighbour.
    const auto corner = Sheet().shelves.Place({field.width + 1, field.height + 1});
    if (!corner) {
        Log::Error("too many different letters: some stay unseen");
        return glyph.place;
    }
    for (int y = 0; y < field.height; ++y)
        std::copy_n(field.values.begin() + std::size_t(y) * field.width, field.width,
                    Sheet().values.begin() + std::size_t(corner->y + y) * kSheet.x + corner->x);
    // One range spans all changes: rows 0 to 50 and 100 to 150 go up as 0 to 150.
    Sheet().changedFrom = std::min(Sheet().changedFrom, corner->y);
    Sheet().changedTo = std::max(Sheet().changedTo, corner->y + field.height);
    const float unit = 1.f / Font::kFieldSize;
    glyph.place.pixels = {float(corner->x), float(corner->y), float(field.width), float(field.height)};
    glyph.place.box = {field.lowerLeft.x * unit, field.lowerLeft.y * unit, field.width * unit, field.height * unit};
    return glyph.place;
}

void GlyphAtlas::Prepare(char32_t letter) {
    static const TextStyle usual;
    PlaceOf(NumberOf(Font::Find(usual.font, usual.weight).Get(letter)));
}

Vec2 GlyphAtlas::Size() { return kSheet; }

unsigned GlyphAtlas::Texture() {
    GlyphSheet& sheet = Sheet();
    // A new texture gets the whole sheet, since the bytes in memory outlast the old one.
    const bool isNew = !Gpu::Knows(sheet.texture, sheet.life);
    if (isNew) {
        glGenTextures(1, &sheet.texture);
        sheet.life = Gpu::Life();
        sheet.changedFrom = 0;
        sheet.changedTo = kSheet.y;
    }
    if (sheet.changedFrom >= sheet.changedTo) return sheet.texture;
    glBindTexture(GL_TEXTURE_2D, sheet.texture);
    if (isNew) {
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_R8, kSheet.x, kSheet.y);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    }
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, sheet.changedFrom, kSheet.x, sheet.changedTo - sheet.changedFrom, GL_RED,
                    GL_UNSIGNED_BYTE, &sheet.values[std::size_t(sheet.changedFrom) * kSheet.x]);
    sheet.changedFrom = kSheet.y;
    sheet.changedTo = 0;
    return sheet.texture;
}

// Numbers start from 0 again, so those given out before no longer hold.
void GlyphAtlas::Reset() { Sheet() = {}; }
