#pragma once

#include "Engine/Picture/RenderTexture.h"

#include <cstdint>
#include <memory>
#include <vector>

class Camera;

// What cameras draw into: several samples a pixel for smooth edges, with depth and stencil. Shaders can't read it, so
// its content is copied into textures for them.
class PictureSurface
{
public:
    // What this camera draws into. Those on the screen share one, whose size follows the quality.
    static PictureSurface& For(const Camera& camera);

    // Those whose size nobody has asked for in a while, as after a window was resized.
    static void CloseUnused();
    static void CloseAll() { all.clear(); }

    PictureSurface(int width, int height, int samples);
    ~PictureSurface();
    PictureSurface(const PictureSurface&) = delete;

    int Width() const { return width; }
    int Height() const { return height; }

    void Bind() const;

    RenderTexture& Colour();
    RenderTexture& Depth();

    // Into a texture of the same size.
    void CopyTo(RenderTexture& target) const;

    // All that cameras have drawn on the screen. The interface comes on top.
    static void ShowOnScreen();

private:
    void Resolve(RenderTexture& target, uint32_t what) const;

    static PictureSurface& OfSize(int width, int height);
    static PictureSurface& OfScreen();

    static inline std::vector<std::unique_ptr<PictureSurface>> all;

    int64_t lastUsed; // frame
    int width;
    int height;
    uint32_t frame = 0;
    uint32_t buffers[2] = {}; // colour, depth
    std::unique_ptr<RenderTexture> colour;
    std::unique_ptr<RenderTexture> depth;
};
