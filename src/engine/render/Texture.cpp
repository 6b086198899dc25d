/*
 * Holds a picture from memory or from a file and uploads it when its GL name is first asked for.
 * MakeTexture learns only the size and, with a window open, hands the file to a reader; Name later
 * gets the pixels through PixelsToDraw, builds the mipmaps and keeps the result until Release or
 * until Gpu no longer knows it.
 */
#include "engine/render/Texture.h"

#include <bit>

#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/platform/Window.h"
#include "engine/render/gpu/Gpu.h"
#include "engine/render/gpu/PictureAtlas.h"

namespace {
std::unique_ptr<DataAsset> MakeTexture(const std::string& name) {
    auto file = Files::Read(Assets::FileOf(name, {".png", ".webp"}));
    const auto size = file ? Image::SizeOf(*file) : std::nullopt;
    if (size) {
        auto texture = std::make_unique<Texture>(name, *size);
        if (Window::IsOpen()) texture->ReadAhead(std::move(*file));
        return texture;
    }
    Log::Error(fmt::format("{} isn't a PNG or WebP picture", name));
    return nullptr;
}
REGISTER_ASSET_MAKER(Texture, MakeTexture);

// One slot, matched by address. Release empties it, so a later texture at the same address can't
// get these pixels.
struct {
    const Texture* texture = nullptr;
    Image image;
} lastRead;
}  // namespace

Texture::Texture(Image image) : _size(image.width, image.height), _image(std::move(image)) {}
Texture::Texture(std::string_view file, Vec2Int size) : _size(size), _file(file) {}
Texture::~Texture() { Texture::Release(); }

Texture& Texture::White() {
    // Never deleted, so no destructor calls into GL when the program ends.
    static Texture* const white = new Texture(Image{1, 1, {255, 255, 255, 255}});
    return *white;
}

Image Texture::Pixels() {
    if (_file.empty()) return _image;
    const auto file = Files::Read(Assets::FileOf(_file, {".png", ".webp"}));
    auto image = file ? Image::Decode(*file) : std::nullopt;
    if (image) return std::move(*image);
    Log::Error(fmt::format("can't read the picture {}", _file));
    return Image::Blank(_size.x, _size.y);
}

void Texture::ReadAhead(std::string file) { _ahead = PictureReader::Start(std::move(file)); }

// Some pictures are drawn in a sheet and by themselves, first in the same frame: they are decoded once.
Image Texture::PixelsToDraw() {
    // In bytes, four a pixel: 512 by 512 is still kept, 1024 by 512 isn't.
    constexpr std::size_t kMostKept = 512 * 512 * 4;
    if (lastRead.texture == this) return std::exchange(lastRead, {}).image;
    auto read = PictureReader::Take(std::exchange(_ahead, nullptr));
    Image image = read ? std::move(*read) : Pixels();
    // Just the fallback is multiplied by its alpha here; a picture from the reader is used as it
    // comes.
    if (!read) image.Premultiply();
    if (image.pixels.size() <= kMostKept) lastRead = {this, image};
    return image;
}

unsigned Texture::Name() {
    if (Gpu::Knows(_name, _life)) return _name;
    if (!Gpu::IsReady()) return 0;
    Image image = PixelsToDraw();
    glGenTextures(1, &_name);
    _life = Gpu::Life();
    glBindTexture(GL_TEXTURE_2D, _name);
    // Levels go down to one pixel: 300 by 200 gives bit_width(300) = 9, with widths 300, 150, 75,
    // 37, 18, 9, 4, 2, 1.
    const int levels = std::bit_width(unsigned(std::max(image.width, image.height)));
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, image.width, image.height);
    for (int level = 0; level < levels; ++level) {
        if (level > 0) image = image.Halved();
        glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE,
                        image.pixels.data());
    }
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    return _name;
}

void Texture::Release() {
    if (lastRead.texture == this) lastRead = {};
    // A name from an earlier life of the Gpu may by now stand for another texture, so it isn't
    // deleted.
    if (Gpu::Knows(_name, _life)) glDeleteTextures(1, &_name);
    _name = 0;
    PictureAtlas::Forget(*this);
}
