/*
 * Turns PNG and JPEG bytes into pixels of four channels, and pixels into PNG, with stb doing the
 * coding. Decode goes through SizeOf, so a picture that is too large is refused before its pixels
 * are unpacked. Save writes what EncodePng returns.
 */
#include "Engine/Picture/Image.h"

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

#include <fmt/format.h>

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace
{
// Larger ones would not fit into a phone's texture anyway.
constexpr int LargestSide = 8192;
}

std::pair<int, int> Image::SizeOf(std::string_view file)
{
    int width = 0, height = 0, channels = 0;
    if (!stbi_info_from_memory(reinterpret_cast<const stbi_uc*>(file.data()), static_cast<int>(file.size()), &width,
                               &height, &channels))
        throw std::runtime_error("is not a picture");
    // Each side counts for itself: 8192 x 8192 passes, 8193 x 1 doesn't.
    if (width > LargestSide || height > LargestSide)
        throw std::runtime_error(fmt::format("is too large: {} x {}", width, height));
    return {width, height};
}

Image Image::Decode(std::string_view file)
{
    auto [width, height] = SizeOf(file);
    int channels = 0;
    // The 4 asks stb for four channels whatever the file has, which is what the pixels of an Image
    // need.
    stbi_uc* data = stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(file.data()), static_cast<int>(file.size()),
                                          &width, &height, &channels, 4);
    if (!data)
        throw std::runtime_error(fmt::format("is a broken picture: {}", stbi_failure_reason()));
    Image image(width, height);
    // stb owns its buffer, so the bytes are copied before it is freed.
    std::copy_n(data, image.pixels.size(), image.pixels.data());
    stbi_image_free(data);
    return image;
}

std::string Image::EncodePng() const
{
    std::vector<uint8_t> colours;
    colours.reserve(pixels.size() / 4 * 3);
    // The end of each range is the alpha byte, which is left out: bytes 0 to 2 are taken, then 4
    // to 6.
    for (size_t i = 0; i < pixels.size(); i += 4)
        colours.insert(colours.end(), &pixels[i], &pixels[i + 3]);

    std::string file;
    const auto append = [](void* file, void* data, int size)
    { static_cast<std::string*>(file)->append(static_cast<const char*>(data), size); };
    // Rows follow each other without gaps, so a width of 100 makes a step of 300 bytes.
    stbi_write_png_to_func(append, &file, width, height, 3, colours.data(), width * 3);
    return file;
}

void Image::Save(const std::string& path) const
{
    const std::string png = EncodePng();
    std::ofstream file(path, std::ios::binary);
    file.write(png.data(), static_cast<std::streamsize>(png.size()));
    // Closing writes out what is still buffered, so that a failure then also shows in the test
    // below.
    file.close();
    if (!file)
        throw std::runtime_error("Cannot write the picture " + path);
}
