#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

// Pixels in memory: red, green, blue and alpha, the lowest row first.
struct Image {
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;

    static Image Blank(int width, int height);

    // From the bytes of a PNG or WebP file; none when they can't be read.
    static std::optional<Image> Decode(std::string_view file);
    static std::optional<Vec2Int> SizeOf(std::string_view file);  // from its first bytes alone

    const std::uint8_t* At(int x, int y) const { return &pixels[(std::size_t(y) * width + x) * 4]; }
    std::uint8_t* At(int x, int y) { return &pixels[(std::size_t(y) * width + x) * 4]; }

    Image Cropped(int x, int y, int width, int height) const;
    Image Halved() const;   // each pixel the mean of four
    Image Flipped() const;  // the highest row first, as files and windows have it
    Color Average() const;
    void Premultiply();    // colours by their alpha, as drawing wants them
    void Unpremultiply();  // and back, as files have them

    // False, with one line in the log, when it can't be written.
    bool WritePng(const std::filesystem::path& file) const;
};
