#include "engine/render/gpu/PictureAtlas.h"

#include "engine/render/gpu/Gpu.h"
#include "engine/render/gpu/Shelves.h"

namespace {
constexpr Vec2Int kPictureSheet(2048, 1088);  // four full rows of icons of 256 pixels
constexpr int kBiggest = 512;
constexpr int kMargin = 8, kLevels = 4;  // the margin keeps neighbours apart down to the smallest level

struct PictureSheet {
    Shelves shelves{kPictureSheet};
    int pictures = 0;
};

struct PictureSheets {
    std::vector<PictureSheet> used;
    unsigned texture = 0;
    int layers = 0;  // of the texture
    int life = 0;
};
PictureSheets sheets;

unsigned MakeLayers(int count) {
    unsigned texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, kLevels, GL_RGBA8, kPictureSheet.x, kPictureSheet.y, count);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    return texture;
}

// The texture that is bound takes over the layers of another.
void CopyLayers(unsigned from, int count) {
    int bound = 0;
    glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &bound);
    unsigned reader = 0;
    glGenFramebuffers(1, &reader);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, reader);
    for (int layer = 0; layer < count; ++layer)
        for (int level = 0; level < kLevels; ++level) {
            glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, from, level, layer);
            glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, layer, 0, 0, kPictureSheet.x >> level,
                                kPictureSheet.y >> level);
        }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, bound);
    glDeleteFramebuffers(1, &reader);
}

// A texture can't get more layers: a larger one takes its place, by half as much again, so that this is rare.
void MakeRoomForSheets() {
    if (int(sheets.used.size()) <= sheets.layers) return;
    const int layers = sheets.layers + std::max(1, sheets.layers / 2);
    const unsigned texture = MakeLayers(layers);
    if (sheets.texture) CopyLayers(sheets.texture, sheets.layers);
    glDeleteTextures(1, &sheets.texture);
    sheets.texture = texture;
    sheets.layers = layers;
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
        if (i == int(sheets.used.size())) sheets.used.emplace_back();
        const auto place = sheets.used[i].shelves.Place(size);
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
    if (!isLasting || std::max(size.x, size.y) > kBiggest) return {-1, picture.Name(), Vec2(0), 1.f / Vec2(size)};
    if (sheets.life != Gpu::Life()) sheets = {.life = Gpu::Life()};
    const bool isThere = picture._atlasPage >= 0 && picture._atlasLife == sheets.life;
    if (!isThere) {
        const Image image = picture.PixelsToDraw();
        picture._outline = PictureOutline::Of(image);
        Image level = WithMargin(image);
        Vec2Int corner;
        picture._atlasPage = FindSheet({level.width, level.height}, corner);
        picture._atlasLife = sheets.life;
        picture._atlasCorner = corner + kMargin;
        ++sheets.used[picture._atlasPage].pictures;
        MakeRoomForSheets();
        glBindTexture(GL_TEXTURE_2D_ARRAY, sheets.texture);
        for (int i = 0; i < kLevels; ++i) {
            glTexSubImage3D(GL_TEXTURE_2D_ARRAY, i, corner.x >> i, corner.y >> i, picture._atlasPage, level.width,
                            level.height, 1, GL_RGBA, GL_UNSIGNED_BYTE, level.pixels.data());
            if (i + 1 < kLevels) level = level.Halved();
        }
    }
    const Vec2 pixel = 1.f / Vec2(kPictureSheet);
    return {picture._atlasPage, 0, Vec2(picture._atlasCorner) * pixel, pixel, &picture._outline};
}

// Its room is free again when its whole sheet is, and the memory when all sheets are.
void PictureAtlas::Forget(Texture& picture) {
    const int page = std::exchange(picture._atlasPage, -1);
    const bool isThere = page >= 0 && picture._atlasLife == Gpu::Life() && picture._atlasLife == sheets.life;
    if (!isThere || --sheets.used[page].pictures > 0) return;
    sheets.used[page] = {};
    if (std::ranges::any_of(sheets.used, [](const PictureSheet& sheet) { return sheet.pictures > 0; })) return;
    glDeleteTextures(1, &sheets.texture);
    sheets = {.life = sheets.life};
}

unsigned PictureAtlas::Sheets() { return sheets.life == Gpu::Life() ? sheets.texture : 0; }

void PictureAtlas::Reset() { sheets = {}; }
