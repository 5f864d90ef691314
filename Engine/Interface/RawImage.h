#pragma once

#include "Engine/Interface/Graphic.h"

// Shows a texture as it is, such as what a camera sees.
class RawImage final : public Graphic
{
public:
    Texture* GetTexture() const { return texture.Get(); }
    void SetTexture(Texture* newTexture);

    void Describe(Fields& fields) override;

private:
    void Draw(GraphicMesh& mesh, float scale) override;

    Texture* file = nullptr; // what the layout names
    Ref<Texture> texture;
    bool isRound = false; // only a disc of it is shown
    bool isSet = false;   // by code
};
