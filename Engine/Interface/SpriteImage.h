#pragma once

#include "Engine/Interface/Graphic.h"

class Sprite;

// Shows a sprite, or a plain rectangle when it has none. Layouts call it "Image".
class SpriteImage final : public Graphic
{
public:
    NAMED_MEMBER_ENUM(Fill, Whole = 0,
                      Horizontal = 1, // from the left
                      Vertical = 2,   // from below
                      Radial = 3)     // clockwise, from the top

    Sprite* GetSprite() const { return sprite; }
    void SetSprite(Sprite* newSprite);

    // How much of it is shown, 0..1, unless its fill is whole.
    void SetFillAmount(float amount);

    void SetKeepsAspect(bool keeps);

    void Describe(Fields& fields) override;

private:
    void Draw(GraphicMesh& mesh, float scale) override;

    Sprite* sprite = nullptr;
    Fill fill = Fill::Whole;
    float fillAmount = 1.0f;
    bool keepAspect = false;
    bool directed = false; // turns round with the ReadingOrder, such as an arrow that leads back
};
