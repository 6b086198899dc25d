/*
 * Finds letters in the font files and turns them into distance fields. A Font stands for one
 * family in one weight; it ranks all the font files and takes a letter from the first that has it,
 * so other families fill the gaps. Measures are parts of the font size and are remembered for each
 * character, while FieldOf draws at a given size and works out how far pixels lie from the edge.
 * The faces are shared between fonts and stay open until Reset.
 */
#include "engine/render/text/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"

namespace {
constexpr int kForeignWeight = 200;       // that another family needs in addition: rounded ones have stronger strokes
constexpr float kForeignGrowth = 0.005f;  // for each hundred of weight that it still lacks

struct FontFile {
    std::string bytes;  // FreeType reads from them as long as the face lives
    FT_Face face = nullptr;
};

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

// Entries of a map don't move when others are added, so the bytes stay where FreeType reads them.
std::map<std::string, FontFile>& FontFiles() {
    static std::map<std::string, FontFile> files;
    return files;
}

FT_Face OpenFace(const std::string& name) {
    // The entry is made before the file is read, so one that fails keeps its null face and isn't
    // read or reported again until Reset.
    const auto [found, isNew] = FontFiles().try_emplace(name);
    FontFile& file = found->second;
    if (!isNew) return file.face;
    file.bytes = Files::Read(Assets::FileOf(name, {".woff2", ".ttf", ".otf"})).value_or("");
    const auto* start = reinterpret_cast<const FT_Byte*>(file.bytes.data());
    if (FT_New_Memory_Face(Library(), start, FT_Long(file.bytes.size()), 0, &file.face) != 0) {
        file.face = nullptr;
        Log::Error(fmt::format("can't read the font {}", name));
    }
    return file.face;
}

// "fonts/nunito-cyrillic-800-normal" is of the family "nunito" and weighs 800.
int WeightOf(const std::string& file) {
    // The number stands between the last two hyphens, and atoi stops at the second of them. A name
    // with fewer than two counts as 400.
    const std::size_t end = file.rfind('-'), start = end == std::string::npos ? end : file.rfind('-', end - 1);
    return start == std::string::npos ? 400 : std::atoi(file.c_str() + start + 1);
}

std::map<std::pair<std::string, int>, std::unique_ptr<Font>>& Fonts() {
    static std::map<std::pair<std::string, int>, std::unique_ptr<Font>> fonts;
    return fonts;
}
}  // namespace

// Made at the first request; the reference is good until Reset.
Font& Font::Find(const std::string& family, int weight) {
    std::unique_ptr<Font>& font = Fonts()[{family, weight}];
    if (!font) font.reset(new Font(family, weight));
    return *font;
}

// Reads the files ahead, so that Look finds them open.
void Font::OpenAll() {
    for (const std::string& file : Assets::NamesIn("fonts")) OpenFace(file);
}

// The fonts go first because their letters point to faces, and the faces go before the bytes they
// read from.
void Font::Reset() {
    Fonts().clear();
    for (auto& [name, file] : FontFiles())
        if (file.face) FT_Done_Face(file.face);
    FontFiles().clear();
}

Font::Font(const std::string& family, int weight) {
    // "Some Name" becomes "fonts/some-name-".
    std::string own = "fonts/" + family + "-";
    for (char& letter : own) letter = letter == ' ' ? '-' : char(std::tolower(letter));
    _files = Assets::NamesIn("fonts");
    // Its own family first, the base alphabet before its extensions, the nearest weight before the others.
    const auto rank = [&](const std::string& file) {
        // Tuples compare from left to right, and false comes before true. For a weight of 700 an
        // own file of 800 is 100 off, while a foreign one is measured against 900. The name
        // settles ties, so the order doesn't depend on how the files were listed.
        const bool isForeign = !file.starts_with(own);
        const int wanted = weight + (isForeign ? kForeignWeight : 0);
        return std::tuple(isForeign, !file.starts_with(own + "latin"), std::abs(WeightOf(file) - wanted), file);
    };
    _weight = weight;
    // Own files are sorted to the front, so in Look an index below this count means an own file.
    _ownFiles =
        std::count_if(_files.begin(), _files.end(), [&](const std::string& file) { return file.starts_with(own); });
    std::sort(_files.begin(), _files.end(),
              [&](const std::string& a, const std::string& b) { return rank(a) < rank(b); });
    const FT_Face face = _files.empty() ? nullptr : OpenFace(_files.front());
    if (!face || face->units_per_EM == 0) {
        Log::Error(fmt::format("there is no font {} under assets/packages/fonts: texts stay empty", family));
        return;
    }
    // The first file gives these for the whole font, even for letters from other files. FreeType
    // counts below the baseline as negative, hence the minus for the descent.
    _ascent = float(face->ascender) / face->units_per_EM;
    _descent = -float(face->descender) / face->units_per_EM;
}

const Font::Letter& Font::Get(char32_t code) {
    const auto [found, isNew] = _letters.try_emplace(code);
    if (isNew) found->second = Look(code);
    return found->second;
}

Font::Letter Font::Look(char32_t code) {
    for (std::size_t i = 0; i < _files.size(); ++i) {
        const std::string& file = _files[i];
        const FT_Face face = OpenFace(file);
        // Index 0 is FreeType's answer for a letter that the face lacks.
        const unsigned index = face ? FT_Get_Char_Index(face, code) : 0;
        if (index == 0 || FT_Load_Glyph(face, index, FT_LOAD_NO_SCALE) != 0) continue;
        // Unscaled measures come in font units; this makes them parts of the font size, good for
        // any size.
        const float unit = 1.f / face->units_per_EM;
        const FT_Glyph_Metrics& m = face->glyph->metrics;
        // A font of 700 that borrows from a file of 800 lacks 700 + 200 - 800 = 100, so the letter
        // grows by 0.005. A file that is heavy enough gets 0.
        const float growth =
            i < _ownFiles ? 0 : kForeignGrowth * float(std::max(0, _weight + kForeignWeight - WeightOf(file))) / 100;
        return {face,
                index,
                m.horiAdvance * unit + growth,
                {m.horiBearingX * unit, (m.horiBearingY - m.height) * unit, m.width * unit, m.height * unit},
                growth};
    }
    // A question mark replaces what no file has. It can't replace itself, or this would never end;
    // control characters such as line breaks stay empty.
    return code == U'?' || code < U' ' ? Letter() : Get(U'?');
}

namespace {
// Squared distances to the nearest point of a row, where each point adds a start of its own: the lower edge of
// parabolas (Felzenszwalb and Huttenlocher).
struct DistanceRow {
    // From edges[k] to edges[k + 1] the parabola over tops[k] is the lowest.
    std::vector<float> values, edges;
    std::vector<int> tops;

    // Works in place on count numbers that lie stride apart, at least one. The starts are copied
    // first because the results overwrite them.
    void Spread(float* first, int count, int stride) {
        values.resize(count);
        edges.resize(count + 1);
        tops.resize(count);
        for (int i = 0; i < count; ++i) values[i] = first[i * stride];
        int last = 0;
        tops[0] = 0;
        edges[0] = -kFar;
        edges[1] = kFar;
        for (int i = 1; i < count; ++i) {
            // Where the new parabola meets the last one before that one's stretch begins, the last
            // is nowhere the lowest: it is dropped and the one before it is tried.
            float edge = Meeting(tops[last], i);
            while (edge <= edges[last] && last > 0) edge = Meeting(tops[--last], i);
            if (edge > edges[last]) ++last;
            tops[last] = i;
            edges[last] = last ? edge : -kFar;
            edges[last + 1] = kFar;
        }
        // k only moves forward along with i, so a row takes time in proportion to its length.
        for (int i = 0, k = 0; i < count; ++i) {
            while (edges[k + 1] < float(i)) ++k;
            first[i * stride] = float((i - tops[k]) * (i - tops[k])) + values[tops[k]];
        }
    }
    // Stands for no edge found yet. It is finite because Meeting subtracts values, and infinity
    // minus infinity is not a number.
    static constexpr float kFar = 1e10f;

private:
    // Solves (x - a)² + values[a] = (x - b)² + values[b]: for 0 and 2 with equal values x is 4 / 4
    // = 1, halfway.
    float Meeting(int a, int b) const { return (values[b] - values[a] + float(b * b - a * a)) / float(2 * (b - a)); }
};

// A squared distance is the sum of an x and a y part, so the columns first and then the rows over
// their results give the distance in the plane. The shared row saves allocations but allows only
// one call at a time.
void SpreadDistances(std::vector<float>& grid, int width, int height) {
    static DistanceRow row;
    for (int x = 0; x < width; ++x) row.Spread(&grid[x], height, width);
    for (int y = 0; y < height; ++y) row.Spread(&grid[std::size_t(y) * width], width, 1);
}
}  // namespace

// Stays empty for letters without a picture, such as a space. The size set on the shared face
// doesn't disturb Look, which loads unscaled.
DistanceField Font::FieldOf(const Letter& letter, int size, int spread) {
    DistanceField field;
    if (!letter.face || letter.box.width <= 0) return field;
    FT_Set_Pixel_Sizes(letter.face, 0, size);
    const bool isDrawn = FT_Load_Glyph(letter.face, letter.index, FT_LOAD_NO_HINTING) == 0 &&
                         FT_Render_Glyph(letter.face->glyph, FT_RENDER_MODE_NORMAL) == 0;
    if (!isDrawn) return field;
    const FT_GlyphSlot slot = letter.face->glyph;
    const FT_Bitmap& drawn = slot->bitmap;
    field.width = int(drawn.width) + 2 * spread;
    field.height = int(drawn.rows) + 2 * spread;
    // Counted from the pen on the baseline: a top of 18 with 20 rows and a spread of 4 gives 18 -
    // 20 - 4 = -6.
    field.lowerLeft = {slot->bitmap_left - spread, slot->bitmap_top - int(drawn.rows) - spread};

    // A half covered pixel lies on the edge, others at most half a pixel from it.
    std::vector<float> outside(std::size_t(field.width) * field.height, DistanceRow::kFar), inside(outside.size(), 0.f);
    for (int y = 0; y < int(drawn.rows); ++y)
        for (int x = 0; x < int(drawn.width); ++x) {
            const float cover = drawn.buffer[std::size_t(y) * drawn.pitch + x] / 255.f, far = 0.5f - cover;
            // FreeType's rows begin at the top, those of the field at the bottom: with 20 rows and
            // a spread of 4, y = 0 goes to row 23.
            const std::size_t at = std::size_t(field.height - 1 - y - spread) * field.width + x + spread;
            // A cover of 0.25 is 0.25 outside the edge, squared 0.0625, and 0 inside; 0.75 is the
            // reverse.
            if (cover > 0) outside[at] = far > 0 ? far * far : 0;
            if (cover > 0) inside[at] = cover == 1 ? DistanceRow::kFar : far < 0 ? far * far : 0;
        }
    SpreadDistances(outside, field.width, field.height);
    SpreadDistances(inside, field.width, field.height);
    field.values.resize(outside.size());
    for (std::size_t i = 0; i < outside.size(); ++i) {
        const float distance = std::sqrt(inside[i]) - std::sqrt(outside[i]);
        // The edge lies at 127.5, and the spread reaches up to 255 inside and down to 0 outside: 2
        // pixels outside with a spread of 4 give 63.75, stored as 63.
        field.values[i] = std::uint8_t(std::clamp(127.5f + distance / float(spread) * 127.5f, 0.f, 255.f));
    }
    return field;
}
