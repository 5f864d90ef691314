#include "Engine/Interface/RawImage.h"

#include "Engine/Maths/Scalar.h"

#include <cmath>

static const ComponentClass<RawImage> componentClass{"RawImage"};

void RawImage::Describe(Fields& fields)
{
    fields("texture", file)("round", isRound);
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
    const TexturePart part{isSet ? texture : Ref<Texture>(file), {0.0f, 0.0f, 1.0f, 1.0f}};
    const Rect place = GetRect().LocalRect();
    if (!isRound)
        return mesh.AddRectangle(place, part, GetColour());

    // Each piece reaches from the middle to three points of the edge.
    constexpr int Pieces = 24;
    const auto uvAt = [](int step)
    {
        const float angle = (DegreesToRadians * 360.0f / (2 * Pieces)) * static_cast<float>(step);
        return Vector2{0.5f + 0.5f * std::sin(angle), 0.5f + 0.5f * std::cos(angle)};
    };
    for (int i = 0; i < Pieces; ++i)
    {
        GraphicMesh::Quad quad{.uvs = {Vector2{0.5f, 0.5f}, uvAt(2 * i), uvAt(2 * i + 1), uvAt(2 * i + 2)},
                               .colour = GetColour(),
                               .texture = part.texture};
        for (size_t corner = 0; corner < quad.corners.size(); ++corner)
            quad.corners[corner] = place.Position() + place.Size() * quad.uvs[corner];
        mesh.Add(quad);
    }
}
