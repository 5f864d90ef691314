#pragma once

#include "Engine/Picture/Texture.h"

#include <memory>

// A texture that cameras and render features draw into. As an asset: {"class": "RenderTexture", "width": 512, ...}.
class RenderTexture final : public Texture
{
public:
    enum class Content
    {
        Colour,
        Numbers, // four a pixel, of any sign and size
        Depth,
        Shadow // depth that is compared with what a shader asks for
    };

    RenderTexture() = default;
    RenderTexture(int width, int height, Content content = Content::Colour);
    ~RenderTexture() override;

    // One for a while; the next who asks for this size may get it again. None without a window.
    static RenderTexture* Take(int width, int height, Content content = Content::Colour);
    static void GiveBack(RenderTexture* texture);

    // What is drawn next goes here.
    void BindTarget();

    // From now on it hides what is behind other things, by a depth of the same size that lives as long.
    void UseDepth(const RenderTexture& depth);

    void Describe(Fields& fields) override;
    void Loaded() override;

private:
    friend class Picture;

    void CreateTarget();

    static inline std::vector<std::unique_ptr<RenderTexture>> free;

    Content content = Content::Colour;
    uint32_t frame = 0;
};
