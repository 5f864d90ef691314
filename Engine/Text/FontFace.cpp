#include "Engine/Text/FontFace.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Log/Log.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>

#include <filesystem>
#include <map>
#include <stdexcept>

namespace
{
const std::string SystemFolders[] = {"/usr/share/fonts/truetype/noto/", "/usr/share/fonts/opentype/noto/",
                                     "/system/fonts/"};

std::string PathOf(const std::string& file)
{
    if (ContentFiles::Exists("Fonts/" + file))
        return ContentFiles::PathOf("Fonts/" + file);
    for (const std::string& folder : SystemFolders)
        if (std::filesystem::exists(folder + file))
            return folder + file;
    throw std::runtime_error("there is no such file in Content/Fonts/ or the system's folders");
}

FT_Library Library()
{
    static const FT_Library library = []
    {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}
}

struct FontFace::Handles
{
    hb_blob_t* file = nullptr;
    hb_font_t* shaper = nullptr;
    FT_Face drawer = nullptr;
    int pixelSize = 0;

    ~Handles()
    {
        FT_Done_Face(drawer);
        hb_font_destroy(shaper);
        hb_blob_destroy(file);
    }
};

FontFace::FontFace(const std::string& file) : handles(std::make_unique<Handles>())
{
    const size_t mark = file.find('#');
    const int index = mark == std::string::npos ? 0 : std::stoi(file.substr(mark + 1));

    // Both libraries read the same memory, which the system maps from the file.
    handles->file = hb_blob_create_from_file(PathOf(file.substr(0, mark)).c_str());
    unsigned length = 0;
    const char* data = hb_blob_get_data(handles->file, &length);
    if (FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(data), length, index, &handles->drawer) != 0)
        throw std::runtime_error("it is no font that can be read");

    hb_face_t* face = hb_face_create(handles->file, index);
    handles->shaper = hb_font_create(face);
    hb_face_destroy(face);

    const float unitsPerEm = handles->drawer->units_per_EM;
    ascent = handles->drawer->ascender / unitsPerEm;
    descent = -handles->drawer->descender / unitsPerEm;
}

FontFace::~FontFace() = default;

const FontFace* FontFace::Get(const std::string& file)
{
    static std::map<std::string, std::unique_ptr<FontFace>> faces;
    const auto [place, isNew] = faces.try_emplace(file);
    if (isNew)
        try
        {
            place->second.reset(new FontFace(file));
        }
        catch (const std::exception& error)
        {
            Log::Error("The font {} cannot be used: {}", file, error.what());
        }
    return place->second.get();
}

bool FontFace::Has(char32_t character) const
{
    hb_codepoint_t glyph;
    return hb_font_get_nominal_glyph(handles->shaper, character, &glyph);
}

hb_font_t* FontFace::Shaper() const
{
    return handles->shaper;
}

void FontFace::Draw(uint32_t glyph, int pixelSize, Bitmap& bitmap) const
{
    bitmap = {};
    const FT_Face face = handles->drawer;
    if (handles->pixelSize != pixelSize)
        FT_Set_Pixel_Sizes(face, 0, pixelSize);
    handles->pixelSize = pixelSize;
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_RENDER) != 0)
        return;

    const FT_Bitmap& drawn = face->glyph->bitmap;
    bitmap.width = static_cast<int>(drawn.width);
    bitmap.height = static_cast<int>(drawn.rows);
    bitmap.left = face->glyph->bitmap_left;
    bitmap.top = face->glyph->bitmap_top;
    for (int y = 0; y < bitmap.height; ++y)
        bitmap.coverage.insert(bitmap.coverage.end(), drawn.buffer + y * drawn.pitch,
                               drawn.buffer + y * drawn.pitch + bitmap.width);
}
