#include "Engine/Interface/Atlas.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Picture/Sprite.h"

#include <map>
#include <memory>
#include <optional>
#include <tuple>

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_rect_pack.h>
#pragma GCC diagnostic pop

namespace
{
constexpr int PageSize = 2048;
constexpr size_t MostPages = 3;
constexpr int LargestPicture = 256;

struct Page
{
    Texture texture{PageSize, PageSize};
    stbrp_context packer;
    std::vector<stbrp_node> nodes{PageSize};

    Page() { stbrp_init_target(&packer, PageSize, PageSize, nodes.data(), PageSize); }
};

struct AtlasState
{
    std::vector<std::unique_ptr<Page>> pages;
    std::map<std::tuple<const FontFace*, uint32_t, int>, Atlas::Glyph> glyphs;
    std::map<const Texture*, std::optional<TexturePart>> pictures;
    std::optional<TexturePart> white;
    int generation = 0;
};
AtlasState atlasState;

bool TryPlace(Page& page, const Image& image, TexturePart& part)
{
    // A border of the picture's own edge keeps its neighbours out when it is drawn smaller or between pixels.
    constexpr int border = 1;
    stbrp_rect place{.w = image.width + 2 * border, .h = image.height + 2 * border};
    if (!stbrp_pack_rects(&page.packer, &place, 1))
        return false;
    Image framed(place.w, place.h);
    for (int y = 0; y < place.h; ++y)
        for (int x = 0; x < place.w; ++x)
            std::copy_n(
                image.At(std::clamp(x - border, 0, image.width - 1), std::clamp(y - border, 0, image.height - 1)), 4,
                framed.At(x, y));
    page.texture.SetPixels(place.x, place.y, place.w, place.h, framed.pixels);

    constexpr float pixel = 1.0f / PageSize;
    part.texture = &page.texture;
    part.uv = {(place.x + border) * pixel, 1.0f - (place.y + border + image.height) * pixel, image.width * pixel,
               image.height * pixel};
    return true;
}

TexturePart Place(const Image& image)
{
    TexturePart part;
    if (image.width == 0 || image.height == 0)
        return part;
    for (const auto& page : atlasState.pages)
        if (TryPlace(*page, image, part))
            return part;
    if (atlasState.pages.size() == MostPages)
    {
        const int generation = atlasState.generation + 1;
        atlasState = {};
        atlasState.generation = generation;
    }
    atlasState.pages.push_back(std::make_unique<Page>());
    TryPlace(*atlasState.pages.back(), image, part);
    return part;
}
}

int Atlas::Generation()
{
    return atlasState.generation;
}

void Atlas::Clear()
{
    atlasState = {};
}

TexturePart Atlas::White()
{
    if (!atlasState.white)
    {
        Image image(4, 4);
        std::ranges::fill(image.pixels, uint8_t{255});
        atlasState.white = Place(image);
    }
    return *atlasState.white;
}

const Atlas::Glyph& Atlas::Get(const FontFace& face, uint32_t glyph, int pixelSize)
{
    const std::tuple key(&face, glyph, pixelSize);
    if (const auto found = atlasState.glyphs.find(key); found != atlasState.glyphs.end())
        return found->second;

    FontFace::Bitmap bitmap;
    face.Draw(glyph, pixelSize, bitmap);
    Image image(bitmap.width, bitmap.height);
    for (size_t i = 0; i < bitmap.coverage.size(); ++i)
    {
        std::fill_n(&image.pixels[i * 4], 3, uint8_t{255});
        image.pixels[i * 4 + 3] = bitmap.coverage[i];
    }
    const Rect place(static_cast<float>(bitmap.left), static_cast<float>(bitmap.top - bitmap.height),
                     static_cast<float>(bitmap.width), static_cast<float>(bitmap.height));
    const TexturePart part = Place(image); // may forget all others
    return atlasState.glyphs[key] = {part, place};
}

TexturePart Atlas::Get(const Sprite& sprite)
{
    Texture* texture = sprite.GetTexture();
    if (!texture)
        return White();
    const Rect uv = sprite.UvRect();
    const std::string& file = texture->FileName();
    if (!file.ends_with(".png") || texture->Width() > LargestPicture || texture->Height() > LargestPicture)
        return {texture, uv};

    if (!atlasState.pictures.contains(texture))
    {
        std::optional<TexturePart> part;
        try
        {
            part = Place(Image::Decode(ContentFiles::Read(file)));
        }
        catch (const std::exception&)
        {
            // The texture itself tells what is wrong and shows something in its place.
        }
        atlasState.pictures[texture] = part;
    }
    const std::optional<TexturePart>& whole = atlasState.pictures[texture];
    if (!whole)
        return {texture, uv};
    const Rect& place = whole->uv;
    return {whole->texture,
            {place.x + uv.x * place.width, place.y + uv.y * place.height, uv.width * place.width,
             uv.height * place.height}};
}
