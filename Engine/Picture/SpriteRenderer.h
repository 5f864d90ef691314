#pragma once

#include "Engine/Picture/Renderer.h"

class Sprite;

// Shows a sprite in the world, in its object's x-y plane and seen from both sides.
class SpriteRenderer final : public Renderer
{
public:
    Sprite* GetSprite() const { return sprite; }
    void SetSprite(Sprite* newSprite) { sprite = newSprite; }

    const Colour& GetColour() const { return colour; }
    void SetColour(const Colour& newColour) { colour = newColour; }

    Bounds WorldBounds() const override;
    void Collect(DrawList& list) const override;

    void Describe(Fields& fields) override;

private:
    // The picture's rectangle from a square of one metre.
    Matrix4 ToWorld() const;

    Sprite* sprite = nullptr;
    Colour colour;
};
