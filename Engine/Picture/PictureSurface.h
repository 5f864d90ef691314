#pragma once

#include "Engine/Picture/RenderTexture.h"

#include <cstdint>
#include <memory>
#include <vector>

// What cameras draw into: several samples a pixel for smooth edges, with depth and stencil. Shaders can't read it, so
// its content is copied into textures for them.
class PictureSurface
{
public:
    // Cameras of one size share one.
    static PictureSurface& OfSize(int width, int height);
    static void CloseAll() { all.clear(); }

    PictureSurface(int width, int height, int samples);
    ~PictureSurface();
    PictureSurface(const PictureSurface&) = delete;

    int Width() const { return width; }
    int Height() const { return height; }

    void Bind() const;

    RenderTexture& Colour();
    RenderTexture& Depth();

    // Into a texture of the same size, or onto the screen where there is none.
    void CopyTo(RenderTexture* target);

private:
    void Resolve(RenderTexture& target, uint32_t what) const;

    static inline std::vector<std::unique_ptr<PictureSurface>> all;

    int width;
    int height;
    uint32_t frame = 0;
    uint32_t buffers[2] = {}; // colour, depth
    std::unique_ptr<RenderTexture> colour;
    std::unique_ptr<RenderTexture> depth;
};
