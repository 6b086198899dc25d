/*
 * Draws each label as a distance field into a cell of 96 by 96 pixels and makes one texture for
 * each different list of labels. Find looks the list up in a static map and has the sheet drawn
 * only the first time, so the texture stays with the map and callers don't own it.
 */
#include "engine/render/text/LabelAtlas.h"

#include "engine/render/Texture.h"
#include "engine/render/text/Font.h"

namespace {
constexpr int kCell = 96, kColumns = 8, kLabelSpread = 8;

// Draws a label into its cell, as large as it fits a circle there: it stands on balls.
void DrawLabel(Image& sheet, const Vec2Int& corner, const std::string& label) {
    Font& font = Font::Find("Fredoka", 700);
    // Not zero, as an empty label would otherwise divide by zero below.
    float width = 0, height = 0.01f;
    for (const char letter : label) {
        width += font.Get(letter).advance;
        height = std::max(height, font.Get(letter).box.Top());
    }
    const float room = kCell - 2 * kLabelSpread;
    // The diagonal has to fit in 80 pixels, and the height in 48. Width 0.6 and height 0.7 would
    // allow 86 by the diagonal, but the height limits it to 68.
    const int size = int(room * std::min(1 / std::hypot(width, height), 0.6f / height));
    Vec2 pen = Vec2(corner) + Vec2(kCell - width * size, kCell - height * size) / 2.f;
    for (const char letter : label) {
        const DistanceField field = Font::FieldOf(font.Get(letter), size, kLabelSpread);
        const Vec2Int from = Vec2Int(glm::round(pen + field.lowerLeft));
        for (int y = 0; y < field.height; ++y)
            for (int x = 0; x < field.width; ++x) {
                const Vec2Int at = from + Vec2Int(x, y), inside = at - corner;
                // What reaches over the cell would show up in the neighbouring label.
                if (std::min(inside.x, inside.y) < 0 || std::max(inside.x, inside.y) >= kCell) continue;
                std::uint8_t& value = sheet.At(at.x, at.y)[0];
                // Fields of neighbouring letters overlap; the larger value keeps one from wiping
                // out the other.
                value = std::max(value, field.values[std::size_t(y) * field.width + x]);
            }
        pen.x += font.Get(letter).advance * size;
    }
}

Image DrawLabels(const std::vector<std::string>& labels) {
    // Rounded up: 9 labels take 2 rows.
    const int rows = (int(labels.size()) + kColumns - 1) / kColumns;
    Image sheet = Image::Blank(kColumns * kCell, rows * kCell);
    for (std::size_t i = 3; i < sheet.pixels.size(); i += 4) sheet.pixels[i] = 255;
    for (int i = 0; i < int(labels.size()); ++i)
        DrawLabel(sheet, Vec2Int(i % kColumns, i / kColumns) * kCell, labels[i]);
    return sheet;
}
}  // namespace

Texture* LabelAtlas::Find(const std::vector<std::string>& labels) {
    if (labels.empty()) return nullptr;
    static std::map<std::vector<std::string>, std::unique_ptr<Texture>> sheets;
    std::unique_ptr<Texture>& sheet = sheets[labels];
    if (!sheet) sheet = std::make_unique<Texture>(DrawLabels(labels));
    return sheet.get();
}
