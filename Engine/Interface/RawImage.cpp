#include "Engine/Interface/RawImage.h"

static const ComponentClass<RawImage> componentClass{"RawImage"};

void RawImage::Describe(Fields& fields)
{
    fields("texture", file);
    Graphic::Describe(fields);
}

void RawImage::SetTexture(Texture* newTexture)
{
    if (isSet && texture == newTexture)
        return;
    isSet = true;
    texture = newTexture;
    Changed();
}

void RawImage::Draw(GraphicMesh& mesh, float)
{
    mesh.AddRectangle(GetRect().LocalRect(), {isSet ? texture : Ref<Texture>(file), {0.0f, 0.0f, 1.0f, 1.0f}},
                      GetColour());
}
