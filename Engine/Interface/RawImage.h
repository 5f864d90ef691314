#pragma once

#include "Engine/Interface/Graphic.h"

class Texture;

// Shows a texture as it is, such as what a camera sees.
class RawImage final : public Graphic
{
public:
    Texture* GetTexture() const { return texture; }
    void SetTexture(Texture* newTexture);

    void Describe(Fields& fields) override;

private:
    Texture* texture = nullptr;
};
