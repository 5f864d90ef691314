#pragma once

#include "Engine/Interface/GraphicMesh.h"
#include "Engine/Text/FontFace.h"

class Sprite;

// Letters, icons and panels together in a few large textures, so that a canvas is drawn with few calls.
class Atlas
{
public:
    struct Glyph
    {
        TexturePart part;
        Rect place; // around the pen, in pixels
    };
    static const Glyph& Get(const FontFace& face, uint32_t glyph, int pixelSize);

    // Small pictures are copied into the atlas, large ones keep their own texture.
    static TexturePart Get(const Sprite& sprite);

    static TexturePart White();

    // Grows when the atlas was emptied, because it was full of what is no longer used: all must be drawn anew.
    static int Generation();

private:
    friend class Interface;
    static void Clear();
};
