#include "Engine/Picture/SpriteRenderer.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/DrawList.h"
#include "Engine/Picture/Mesh.h"
#include "Engine/Picture/Sprite.h"
#include "Engine/Picture/Texture.h"

static const ComponentClass<SpriteRenderer> componentClass{"SpriteRenderer"};

void SpriteRenderer::Describe(Fields& fields)
{
    Renderer::Describe(fields);
    fields("sprite", sprite)("colour", colour);
}

Matrix4 SpriteRenderer::ToWorld() const
{
    const Vector2 size = sprite->Size() / sprite->PixelsPerUnit();
    const Vector2 offset = (Vector2{0.5f, 0.5f} - sprite->Pivot()) * size;
    return Object().WorldMatrix() * Matrix4::FromPose({offset.x, offset.y, 0.0f}, {}, {size.x, size.y, 1.0f});
}

Bounds SpriteRenderer::WorldBounds() const
{
    if (!sprite)
        return {Object().Position(), {}};
    return Bounds{{}, {0.5f, 0.5f, 0.0f}}.Transformed(ToWorld());
}

void SpriteRenderer::Collect(DrawList& list) const
{
    static const int colourId = ShaderValues::IdOf("_Color"), uvRect = ShaderValues::IdOf("_UvRect");
    if (!sprite)
        return;
    const Rect uv = sprite->UvRect();
    list.Add({.mesh = &Mesh::Quad(),
              .material = SharedMaterial() ? SharedMaterial() : &Assets::Get<Material>("Materials/Sprite"),
              .toWorld = ToWorld(),
              .values = &values,
              .texture = sprite->GetTexture()},
             {{colourId, {colour.r, colour.g, colour.b, colour.a}}, {uvRect, {uv.x, uv.y, uv.width, uv.height}}});
}
