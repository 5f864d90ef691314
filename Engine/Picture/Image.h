#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Pixels in memory: red, green, blue, alpha, a byte each, the upper row first.
struct Image
{
    int width = 0;
    int height = 0;
    std::vector<uint8_t> pixels;

    Image() = default;
    Image(int width, int height) : width(width), height(height), pixels(size_t(width) * height * 4) {}

    uint8_t* At(int x, int y) { return &pixels[(size_t(y) * width + x) * 4]; }
    const uint8_t* At(int x, int y) const { return &pixels[(size_t(y) * width + x) * 4]; }

    // Of a PNG or JPEG file. Fails with a std::runtime_error that says what is wrong.
    static Image Decode(std::string_view file);

    // Width and height, without reading the pixels.
    static std::pair<int, int> SizeOf(std::string_view file);

    // The content of a PNG file, without alpha.
    std::string EncodePng() const;

    // Fails with a std::runtime_error when the file cannot be written.
    void Save(const std::string& path) const;
};
