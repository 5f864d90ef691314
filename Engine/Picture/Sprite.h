#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Maths/Shapes.h"

class Texture;

// A picture for the interface and for SpriteRenderers: a texture or a part of one. Layouts name the picture's file
// ("/Pictures/Coin.png"), or a JSON file where a sprite needs more than that:
//
//     {"class": "Sprite", "texture": "/Pictures/Panel.png", "border": [12, 12, 12, 12]}
class Sprite : public Asset
{
public:
    // None only where a data file forgot it.
    Texture* GetTexture() const { return texture; }

    // The part of the texture that is shown, 0..1 with v going up.
    Rect UvRect() const;

    // Of the part, in pixels.
    Vector2 Size() const;

    // Left, bottom, right, top in pixels: what is not stretched.
    const Vector4& Border() const { return border; }

    // How many pixels are a metre in the world.
    float PixelsPerUnit() const { return pixelsPerUnit; }

    // The point that lies at the object's position, 0..1.
    Vector2 Pivot() const { return pivot; }

    void Describe(Fields& fields) override;

protected:
    Texture* texture = nullptr;

private:
    Vector2 corner; // lower left, in pixels
    Vector2 size;   // 0 for the whole texture
    Vector4 border;
    Vector2 pivot{0.5f, 0.5f};
    float pixelsPerUnit = 100.0f;
};
