#include "Engine/Picture/Sprite.h"

#include "Engine/Picture/Texture.h"

static const AssetClass<Sprite> assetClass{"Sprite"};

void Sprite::Describe(Fields& fields)
{
    fields("texture", texture)("corner", corner)("size", size)("border", border)("pivot", pivot);
    fields("pixelsPerUnit", pixelsPerUnit);
}

Vector2 Sprite::Size() const
{
    if (!texture || size.x > 0.0f)
        return size;
    return {static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
}

Rect Sprite::UvRect() const
{
    if (!texture || size.x <= 0.0f)
        return {0.0f, 0.0f, 1.0f, 1.0f};
    const float width = static_cast<float>(texture->Width()), height = static_cast<float>(texture->Height());
    return {corner.x / width, corner.y / height, size.x / width, size.y / height};
}
