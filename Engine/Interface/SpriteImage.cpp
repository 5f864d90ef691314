/*
 * Turns a sprite, or a plain white area without one, into rectangles and triangles of a
 * GraphicMesh. Draw first settles the rectangle and the part of the texture, then picks one of
 * three ways: a sector for a radial fill, nine pieces for a sprite with a border, or a single
 * piece. The last two go through AddCut, which trims each piece to the filled area. The setters
 * call Changed only when a value really differs.
 */
#include "Engine/Interface/SpriteImage.h"

#include "Engine/Interface/Atlas.h"
#include "Engine/Interface/ReadingOrder.h"
#include "Engine/Picture/Sprite.h"

static const ComponentClass<SpriteImage> componentClass{"Image"};

void SpriteImage::Describe(Fields& fields)
{
    fields("sprite", sprite)("fill", fill)("fillAmount", fillAmount)("keepAspect", keepAspect);
    fields("directed", directed);
    Graphic::Describe(fields);
}

void SpriteImage::SetSprite(Sprite* newSprite)
{
    if (sprite == newSprite)
        return;
    sprite = newSprite;
    Changed();
}

void SpriteImage::SetFillAmount(float amount)
{
    // Clamped before the comparison, so 1.5 on a full image counts as 1 and changes nothing.
    amount = Clamp01(amount);
    if (fillAmount == amount)
        return;
    fillAmount = amount;
    Changed();
}

void SpriteImage::SetKeepsAspect(bool keeps)
{
    if (keepAspect == keeps)
        return;
    keepAspect = keeps;
    Changed();
}

namespace
{
// Adds what of a piece lies within a rectangle.
void AddCut(GraphicMesh& mesh, const Rect& piece, TexturePart part, const Rect& seen, const Colour& colour)
{
    const float left = std::max(piece.x, seen.x), right = std::min(piece.Right(), seen.Right());
    const float bottom = std::max(piece.y, seen.y), top = std::min(piece.Top(), seen.Top());
    // A piece wholly outside the seen area adds nothing. This also stops pieces of no width or
    // height before the divisions below.
    if (right <= left || top <= bottom)
        return;
    const Rect uv = part.uv;
    // The texture is cut by the same shares as the piece, so a partly filled picture is cropped
    // and not squeezed. With a piece 100 wide of which the left 40 are seen, the new uv takes 0.4
    // of the old width.
    part.uv = {uv.x + (left - piece.x) / piece.width * uv.width, uv.y + (bottom - piece.y) / piece.height * uv.height,
               (right - left) / piece.width * uv.width, (top - bottom) / piece.height * uv.height};
    mesh.AddRectangle({left, bottom, right - left, top - bottom}, part, colour);
}

// Nine pieces: the corners keep their size, the rest is stretched.
void AddBordered(GraphicMesh& mesh, const Rect& rect, const TexturePart& part, const Sprite& sprite, const Rect& seen,
                 const Colour& colour)
{
    const Vector4& border = sprite.Border();
    // Borders that do not fit are shrunk together, so that opposite corners never overlap. Borders
    // of 30 and 30 in a width of 40 give 40 / 60, so each corner becomes 20 wide and the middle
    // vanishes. The inner max avoids a division by zero where a direction has no border.
    const float shrink = std::min(
        {1.0f, rect.width / std::max(1.0f, border.x + border.z), rect.height / std::max(1.0f, border.y + border.w)});
    const Vector2 size = sprite.Size();
    const float x[] = {rect.x, rect.x + border.x * shrink, rect.Right() - border.z * shrink, rect.Right()};
    const float y[] = {rect.y, rect.y + border.y * shrink, rect.Top() - border.w * shrink, rect.Top()};
    // Shares of the sprite, taken from the unshrunk border: a shrunk corner still shows its whole
    // picture.
    const float u[] = {0.0f, border.x / size.x, 1.0f - border.z / size.x, 1.0f};
    const float v[] = {0.0f, border.y / size.y, 1.0f - border.w / size.y, 1.0f};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
        {
            const TexturePart piece{part.texture,
                                    {part.uv.x + u[column] * part.uv.width, part.uv.y + v[row] * part.uv.height,
                                     (u[column + 1] - u[column]) * part.uv.width,
                                     (v[row + 1] - v[row]) * part.uv.height}};
            AddCut(mesh, {x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]}, piece, seen, colour);
        }
}

// A sector from the top, clockwise: one triangle for each side of the rectangle that it meets.
void AddSector(GraphicMesh& mesh, const Rect& rect, const TexturePart& part, float amount, const Colour& colour)
{
    const auto onEdge = [](float turn)
    {
        const float angle = turn * 2.0f * Pi;
        const Vector2 direction{std::sin(angle), std::cos(angle)};
        // Dividing by the longer component pushes the direction out to the edge of a square, here
        // in shares of 0..1. A turn of 0 gives (0.5, 1), the middle of the top; 0.125 gives the
        // corner (1, 1).
        return direction / std::max(std::abs(direction.x), std::abs(direction.y)) * 0.5f + Vector2::One * 0.5f;
    };
    const auto place = [](const Rect& whole, Vector2 point) { return whole.Position() + whole.Size() * point; };
    float from = 0.0f;
    // The turns at which the edge bends, and the full turn. An amount of 0.3 gives triangles for 0
    // to 0.125 and 0.125 to 0.3, then the loop returns. The top side is met at both ends, so a
    // full turn takes five triangles.
    for (const float corner : {0.125f, 0.375f, 0.625f, 0.875f, 1.0f})
    {
        const float to = std::min(corner, amount);
        if (to <= from)
            return;
        // The last point is repeated, which folds the quad into a triangle around the centre.
        const Vector2 points[] = {Vector2::One * 0.5f, onEdge(from), onEdge(to), onEdge(to)};
        GraphicMesh::Quad quad{{}, {}, colour, part.texture};
        for (int i = 0; i < 4; ++i)
        {
            quad.corners[i] = place(rect, points[i]);
            quad.uvs[i] = place(part.uv, points[i]);
        }
        mesh.Add(quad);
        from = to;
    }
}
}

void SpriteImage::Draw(GraphicMesh& mesh, float)
{
    Rect rect = GetRect().LocalRect();
    const bool isMirrored = ReadingOrder::IsMirrored(Object());
    TexturePart part = sprite ? Atlas::Get(*sprite) : Atlas::White();
    const Vector2 size = sprite ? sprite->Size() : Vector2::One;
    if (keepAspect && size.x > 0.0f && size.y > 0.0f)
    {
        // The largest size of the same shape that fits: a 200 x 100 sprite in 100 x 100 becomes
        // 100 x 50, centred. Without a sprite it is a square.
        const Vector2 fitting = size * std::min(rect.width / size.x, rect.height / size.y);
        const Vector2 corner = rect.Centre() - fitting * 0.5f;
        rect = {corner.x, corner.y, fitting.x, fitting.y};
    }
    if (directed && isMirrored)
        part.uv = {part.uv.Right(), part.uv.y, -part.uv.width, part.uv.height};
    if (fill == Fill::Radial)
        return AddSector(mesh, rect, part, fillAmount, GetColour());

    // Taken after the aspect is applied, so the fill is a share of the picture and not of the free
    // room around it.
    Rect seen = rect;
    if (fill == Fill::Horizontal)
    {
        seen.width *= fillAmount;
        seen.x = isMirrored ? rect.Right() - seen.width : rect.x;
    }
    else if (fill == Fill::Vertical)
        seen.height *= fillAmount;
    if (sprite && (sprite->Border().x > 0.0f || sprite->Border().y > 0.0f))
        AddBordered(mesh, rect, part, *sprite, seen, GetColour());
    else
        AddCut(mesh, rect, part, seen, GetColour());
}
