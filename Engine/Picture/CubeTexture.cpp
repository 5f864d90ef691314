/*
 * Makes the six sides of a cube texture from picture files and uploads them with mipmaps. A side
 * without a file name is one white pixel, which is how White gets by without files.
 */
#include "Engine/Picture/CubeTexture.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Log/Log.h"
#include "Engine/Picture/GraphicsObjects.h"

#include <GLES3/gl3.h>

static const AssetClass<CubeTexture> assetClass{"CubeTexture"};

CubeTexture& CubeTexture::White()
{
    if (!whiteCube)
        whiteCube = std::make_unique<CubeTexture>();
    return *whiteCube;
}

void CubeTexture::Decode()
{
    ++GraphicsObjects::madeCount;
    glGenTextures(1, &handle);
    BindHandle(WorkUnit);
    for (uint32_t i = 0; i < 6; ++i)
    {
        Image side(1, 1);
        std::fill(side.pixels.begin(), side.pixels.end(), uint8_t(255));
        try
        {
            if (!sides[i].empty())
                side = Image::Decode(ContentFiles::Read(sides[i]));
        }
        catch (const std::exception& error)
        {
            // A side that can't be read is logged and replaced, and the others still load.
            Log::Error("{}: {}", sides[i], error.what());
            side = Replacement();
        }
        glTexImage2D(GL_TEXTURE_CUBE_MAP_POSITIVE_X + i, 0, GL_RGBA8, side.width, side.height, 0, GL_RGBA,
                     GL_UNSIGNED_BYTE, side.pixels.data());
    }
    // Only after the loop, as OpenGL needs all six sides for this.
    glGenerateMipmap(GL_TEXTURE_CUBE_MAP);
    glTexParameteri(GL_TEXTURE_CUBE_MAP, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
}
