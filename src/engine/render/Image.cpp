#include "engine/render/Image.h"

#include <png.h>
#include <webp/decode.h>

#include <cstring>

#include "engine/base/Log.h"

namespace {
constexpr int kBiggestSide = 4096;

std::uint32_t BigEndian(const unsigned char* bytes) {
    return std::uint32_t(bytes[0]) << 24 | bytes[1] << 16 | bytes[2] << 8 | bytes[3];
}
int Three(const unsigned char* bytes) { return bytes[0] | bytes[1] << 8 | bytes[2] << 16; }

std::optional<Vec2Int> SizeOfWebp(std::string_view file) {
    const auto* bytes = reinterpret_cast<const unsigned char*>(file.data());
    const std::string_view form = file.substr(12, 4);
    if (form == "VP8X") return Vec2Int(Three(bytes + 24) + 1, Three(bytes + 27) + 1);
    if (form == "VP8 ") return Vec2Int((bytes[26] | bytes[27] << 8) & 0x3FFF, (bytes[28] | bytes[29] << 8) & 0x3FFF);
    if (form != "VP8L") return std::nullopt;
    const std::uint32_t bits = Three(bytes + 21) | std::uint32_t(bytes[24]) << 24;
    return Vec2Int(int(bits & 0x3FFF) + 1, int(bits >> 14 & 0x3FFF) + 1);
}

bool IsPng(std::string_view file) { return file.starts_with("\x89PNG"); }

bool ReadPng(std::string_view file, Image& image) {
    png_image png{.version = PNG_IMAGE_VERSION};
    if (!png_image_begin_read_from_memory(&png, file.data(), file.size()) || int(png.width) != image.width ||
        int(png.height) != image.height) {
        png_image_free(&png);
        return false;
    }
    png.format = PNG_FORMAT_RGBA;
    png.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
    return png_image_finish_read(&png, nullptr, image.pixels.data(), -image.width * 4, nullptr) != 0;
}

bool ReadWebp(std::string_view file, Image& image) {
    WebPDecoderConfig wanted;
    if (!WebPInitDecoderConfig(&wanted)) return false;
    wanted.options.flip = 1;
    wanted.output.colorspace = MODE_RGBA;
    wanted.output.is_external_memory = 1;
    wanted.output.u.RGBA = {image.pixels.data(), image.width * 4, image.pixels.size()};
    return WebPDecode(reinterpret_cast<const std::uint8_t*>(file.data()), file.size(), &wanted) == VP8_STATUS_OK;
}
}  // namespace

Image Image::Blank(int width, int height) {
    return {width, height, std::vector<std::uint8_t>(std::size_t(width) * height * 4)};
}

std::optional<Vec2Int> Image::SizeOf(std::string_view file) {
    if (file.size() < 30) return std::nullopt;
    std::optional<Vec2Int> size;
    const auto* bytes = reinterpret_cast<const unsigned char*>(file.data());
    if (IsPng(file))
        size = Vec2Int(BigEndian(bytes + 16), BigEndian(bytes + 20));
    else if (file.starts_with("RIFF") && file.substr(8, 4) == "WEBP")
        size = SizeOfWebp(file);
    const bool isSane = size && size->x > 0 && size->y > 0 && size->x <= kBiggestSide && size->y <= kBiggestSide;
    return isSane ? size : std::nullopt;
}

std::optional<Image> Image::Decode(std::string_view file) {
    const auto size = SizeOf(file);
    if (!size) return std::nullopt;
    Image image = Blank(size->x, size->y);
    if (!(IsPng(file) ? ReadPng(file, image) : ReadWebp(file, image))) return std::nullopt;
    return image;
}

Image Image::Cropped(int x, int y, int newWidth, int newHeight) const {
    Image part = Blank(newWidth, newHeight);
    for (int row = 0; row < newHeight; ++row)
        for (int column = 0; column < newWidth; ++column)
            if (x + column >= 0 && x + column < width && y + row >= 0 && y + row < height)
                std::memcpy(part.At(column, row), At(x + column, y + row), 4);
    return part;
}

Image Image::Flipped() const {
    Image flipped = Blank(width, height);
    for (int y = 0; y < height; ++y) std::memcpy(flipped.At(0, y), At(0, height - 1 - y), std::size_t(width) * 4);
    return flipped;
}

Image Image::Halved() const {
    Image half = Blank(std::max(1, width / 2), std::max(1, height / 2));
    for (int y = 0; y < half.height; ++y)
        for (int x = 0; x < half.width; ++x) {
            const int right = std::min(x * 2 + 1, width - 1), top = std::min(y * 2 + 1, height - 1);
            for (int i = 0; i < 4; ++i)
                half.At(x, y)[i] =
                    (At(x * 2, y * 2)[i] + At(right, y * 2)[i] + At(x * 2, top)[i] + At(right, top)[i] + 2) / 4;
        }
    return half;
}

Color Image::Average() const {
    double sum[4] = {};
    for (std::size_t i = 0; i < pixels.size(); ++i) sum[i % 4] += pixels[i];
    const double count = std::max<double>(1, pixels.size() / 4.0) * 255;
    return {float(sum[0] / count), float(sum[1] / count), float(sum[2] / count), float(sum[3] / count)};
}

void Image::Premultiply() {
    for (std::size_t i = 0; i < pixels.size(); i += 4)
        for (std::size_t c = i; c < i + 3; ++c) pixels[c] = (pixels[c] * pixels[i + 3] + 127) / 255;
}

void Image::Unpremultiply() {
    for (std::size_t i = 0; i < pixels.size(); i += 4) {
        const int alpha = pixels[i + 3];
        if (alpha == 0 || alpha == 255) continue;
        for (std::size_t c = i; c < i + 3; ++c) pixels[c] = std::min(255, (pixels[c] * 255 + alpha / 2) / alpha);
    }
}

bool Image::WritePng(const std::filesystem::path& file) const {
    if (pixels.empty()) return false;
    png_image png{.version = PNG_IMAGE_VERSION,
                  .width = png_uint_32(width),
                  .height = png_uint_32(height),
                  .format = PNG_FORMAT_RGBA};
    if (png_image_write_to_file(&png, file.c_str(), 0, pixels.data(), -width * 4, nullptr)) return true;
    Log::Error(fmt::format("can't write the picture {}: {}", file.string(), png.message));
    return false;
}
