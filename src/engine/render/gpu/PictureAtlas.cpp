#include "engine/render/gpu/PictureAtlas.h"

#include "engine/render/gpu/Gpu.h"
#include "engine/render/gpu/Shelves.h"

namespace {
constexpr Vec2Int kPictureSheet(2048, 1088);  // four full rows of icons of 256 pixels
constexpr int kBiggest = 512;
constexpr int kMargin = 8, kLevels = 4;  // the margin keeps neighbours apart down to the smallest level

struct PictureSheet {
    unsigned texture = 0;
    Shelves shelves{kPictureSheet};
    int pictures = 0;
};
std::vector<PictureSheet> sheets;
int sheetsLife = 0;

PictureSheet MakeSheet() {
    PictureSheet sheet;
    glGenTextures(1, &sheet.texture);
    glBindTexture(GL_TEXTURE_2D, sheet.texture);
    glTexStorage2D(GL_TEXTURE_2D, kLevels, GL_RGBA8, kPictureSheet.x, kPictureSheet.y);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    return sheet;
}

int RoundedUp(int size) { return (size + 2 * kMargin + kMargin - 1) / kMargin * kMargin; }

// The edge pixels go on into the margin.
Image WithMargin(const Image& image) {
    Image wide = Image::Blank(RoundedUp(image.width), RoundedUp(image.height));
    for (int y = 0; y < wide.height; ++y)
        for (int x = 0; x < wide.width; ++x)
            std::copy_n(
                image.At(std::clamp(x - kMargin, 0, image.width - 1), std::clamp(y - kMargin, 0, image.height - 1)), 4,
                wide.At(x, y));
    return wide;
}

int FindSheet(const Vec2Int& size, Vec2Int& corner) {
    for (int i = 0;; ++i) {
        if (i == int(sheets.size())) sheets.emplace_back();
        if (!sheets[i].texture) sheets[i] = MakeSheet();
        const auto place = sheets[i].shelves.Place(size);
        if (!place) continue;
        corner = *place;
        return i;
    }
}
}  // namespace

PictureAtlas::Place PictureAtlas::Find(Texture& picture) {
    const Vec2Int size = picture.Size();
    if (!Gpu::IsReady()) return {};
    const bool isLasting = !picture._file.empty() || &picture == &Texture::White();
    if (!isLasting || std::max(size.x, size.y) > kBiggest) return {picture.Name(), Vec2(0), 1.f / Vec2(size)};
    if (sheetsLife != Gpu::Life()) {
        sheets.clear();
        sheetsLife = Gpu::Life();
    }
    const bool isThere = picture._atlasPage >= 0 && picture._atlasLife == sheetsLife;
    if (!isThere) {
        Image level = WithMargin(picture.PixelsToDraw());
        Vec2Int corner;
        picture._atlasPage = FindSheet({level.width, level.height}, corner);
        picture._atlasLife = sheetsLife;
        picture._atlasCorner = corner + kMargin;
        ++sheets[picture._atlasPage].pictures;
        glBindTexture(GL_TEXTURE_2D, sheets[picture._atlasPage].texture);
        for (int i = 0; i < kLevels; ++i) {
            glTexSubImage2D(GL_TEXTURE_2D, i, corner.x >> i, corner.y >> i, level.width, level.height, GL_RGBA,
                            GL_UNSIGNED_BYTE, level.pixels.data());
            if (i + 1 < kLevels) level = level.Halved();
        }
    }
    const Vec2 pixel = 1.f / Vec2(kPictureSheet);
    return {sheets[picture._atlasPage].texture, Vec2(picture._atlasCorner) * pixel, pixel};
}

void PictureAtlas::Forget(Texture& picture) {
    const int page = std::exchange(picture._atlasPage, -1);
    const bool isThere = page >= 0 && picture._atlasLife == Gpu::Life() && picture._atlasLife == sheetsLife;
    if (!isThere || --sheets[page].pictures > 0) return;
    glDeleteTextures(1, &sheets[page].texture);
    sheets[page] = {};
}

void PictureAtlas::Reset() { sheets.clear(); }
