/*
 * Keeps a picture's pixels in an OpenGL texture and binds it to the shader's units. A texture from
 * a file at first learns only its size and is decoded at its first Bind; one made by code gets its
 * storage in the constructor, or at the first SetPixels if no window was open before. Uploads and
 * settings first go through BindHandle, which notes for all textures what each unit holds, and the
 * OpenGL calls after it act on the texture bound last.
 */
#include "Engine/Picture/Texture.h"

#include "Engine/Data/AssetCheck.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Log/Log.h"
#include "Engine/Picture/GraphicsObjects.h"
#include "Engine/Window/Window.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <tuple>

static const AssetClass<Texture> assetClass{"Texture"};
static const AssetFiles pngFiles{".png", Texture::FromFile};
static const AssetFiles jpgFiles{".jpg", Texture::FromFile};

namespace
{
// What the shader's units hold now, so that nothing is bound twice.
uint32_t bound[16];
// Zero is also the unit that OpenGL starts with.
int activeUnit = 0;

}

// Magenta and black squares: what cannot be overlooked.
Image Texture::Replacement()
{
    Image image(64, 64);
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x)
        {
            // Squares of 8 pixels: (9, 3) gives 1 + 0, which is odd and black; (9, 8) gives 1 + 1,
            // which is even and magenta.
            const bool isLit = (x / 8 + y / 8) % 2 == 0;
            const uint8_t colour[4] = {uint8_t(isLit ? 255 : 0), 0, uint8_t(isLit ? 255 : 0), 255};
            std::copy_n(colour, 4, image.At(x, y));
        }
    return image;
}

Texture::Texture()
{
    texture = this;
}

Texture::Texture(int width, int height, Format format) : width(width), height(height), format(format)
{
    texture = this;
    if (Window::IsOpen())
        Create();
}

Texture::~Texture()
{
    if (!handle || !Window::IsOpen())
        return;
    // OpenGL may give a deleted name to a new texture. If the name were still noted here,
    // BindHandle would take the new texture for bound and skip it.
    std::replace(std::begin(bound), std::end(bound), handle, 0u);
    glDeleteTextures(1, &handle);
}

std::unique_ptr<Asset> Texture::FromFile(const std::string& file)
{
    auto result = std::make_unique<Texture>();
    result->file = file;
    // Must be set before Create runs, which fixes the number of levels for good.
    result->hasSmallerSizes = true;
    result->ReadSize();
    return result;
}

Texture& Texture::White()
{
    if (!white)
    {
        white = std::make_unique<Texture>(1, 1);
        white->SetPixels(std::array<uint8_t, 4>{255, 255, 255, 255});
    }
    return *white;
}

void Texture::Describe(Fields& fields)
{
    fields("file", file)("repeat", isRepeating)("smooth", isSmooth);
}

void Texture::Loaded()
{
    hasSmallerSizes = true;
    ReadSize();
}

// Fails softly: an emptied file name tells Decode to take the replacement without trying again,
// and the size becomes the replacement's, 64 by 64.
void Texture::ReadSize()
{
    try
    {
        const std::string picture = ContentFiles::Read(file);
        std::tie(width, height) = Image::SizeOf(picture);
        // The decoded pixels are dropped. This only makes a damaged picture fail here instead of
        // when it is first drawn.
        if (AssetChecks::areThorough)
            Image::Decode(picture);
    }
    catch (const std::exception& error)
    {
        Log::Error("{}: {}", file, error.what());
        file.clear();
        width = height = Replacement().width;
    }
}

void Texture::Decode()
{
    Image image;
    try
    {
        image = file.empty() ? Replacement() : Image::Decode(ContentFiles::Read(file));
    }
    catch (const std::exception& error)
    {
        Log::Error("{}: {}", file, error.what());
        image = Replacement();
        // SetPixels below throws unless the pixels fill exactly width by height, so the size has
        // to follow the replacement.
        width = image.width;
        height = image.height;
    }
    SetPixels(image.pixels);
}

void Texture::SetPixels(std::span<const uint8_t> pixels)
{
    SetPixels(0, 0, width, height, pixels);
    // Works on the texture that the call above has left bound in the active unit.
    if (handle && hasSmallerSizes)
        glGenerateMipmap(GL_TEXTURE_2D);
}

void Texture::SetPixels(int x, int y, int partWidth, int partHeight, std::span<const uint8_t> pixels)
{
    const size_t row = size_t(partWidth) * (format == Format::Colour ? 4 : 1);
    // Checked before the window is, so that wrong sizes also fail in a game without one.
    if (pixels.size() != row * partHeight || x < 0 || y < 0 || x + partWidth > width || y + partHeight > height)
        throw std::invalid_argument("These pixels don't fit the texture");
    if (!Window::IsOpen())
        return;

    // OpenGL begins with the lowest row.
    std::vector<uint8_t> turned(pixels.size());
    // Of three rows, row 0 goes to place 2, row 1 stays and row 2 goes to place 0.
    for (int i = 0; i < partHeight; ++i)
        std::copy_n(&pixels[row * i], row, &turned[row * (partHeight - 1 - i)]);
    if (!handle)
        Create();
    BindHandle(WorkUnit);
    // The rows have no gaps. By default OpenGL expects each to start at a multiple of 4 bytes,
    // which would skew an Alpha part 5 pixels wide.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    // The offset counts from below: 16 rows at y = 8 in a height of 64 begin at 64 - 8 - 16 = 40.
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, height - y - partHeight, partWidth, partHeight,
                    format == Format::Colour ? GL_RGBA : GL_RED, GL_UNSIGNED_BYTE, turned.data());
}

// Rows aren't turned here, so the first is row 0 for the shader. The storage must exist already.
void Texture::SetNumbers(const Vector4* numbers, int rows)
{
    BindHandle(WorkUnit);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width, rows, GL_RGBA, GL_FLOAT, numbers);
}

void Texture::Create()
{
    ++GraphicsObjects::madeCount;
    glGenTextures(1, &handle);
    BindHandle(WorkUnit);
    // Halves the longer side down to one pixel: 64 by 32 has 1 + 6 = 7 levels.
    const int levels = hasSmallerSizes ? 1 + static_cast<int>(std::log2(std::max(width, height))) : 1;
    // In the order of Format, whose value is the index.
    const uint32_t formats[] = {GL_RGBA8, GL_R8, GL_RGBA32F};
    glTexStorage2D(GL_TEXTURE_2D, levels, formats[static_cast<int>(format)], width, height);
    // OpenGL ES 3 by itself cannot blend between 32-bit floats.
    isSmooth &= format != Format::Numbers;
    // Only red is stored, so the shader is made to read a byte of 128 as white with an alpha of
    // about 0.5.
    if (format == Format::Alpha)
    {
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, GL_ONE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_G, GL_ONE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, GL_ONE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_RED);
    }
    ApplySettings();
}

void Texture::ApplySettings()
{
    // Until there is a handle the flags are merely kept; Create applies them.
    if (!handle)
        return;
    BindHandle(WorkUnit);
    const GLint wrap = isRepeating ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    const GLint filter = isSmooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    hasSmallerSizes && isSmooth ? GL_LINEAR_MIPMAP_LINEAR : filter);
}

void Texture::SetRepeating(bool repeat)
{
    isRepeating = repeat;
    ApplySettings();
}

void Texture::SetSmooth(bool smooth)
{
    isSmooth = smooth;
    ApplySettings();
}

void Texture::Bind(int unit)
{
    // Decoding leaves WorkUnit active, so the wanted unit is bound after it.
    if (!handle)
        Decode();
    BindHandle(unit);
}

void Texture::BindHandle(int unit)
{
    // The unit must be active too, since calls that change a texture act on the active unit.
    if (bound[unit] == handle && activeUnit == unit)
        return;
    bound[unit] = handle;
    activeUnit = unit;
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(isCube ? GL_TEXTURE_CUBE_MAP : GL_TEXTURE_2D, handle);
}
