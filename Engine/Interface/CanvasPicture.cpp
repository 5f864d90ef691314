#include "Engine/Interface/CanvasPicture.h"

#include "Engine/Interface/Canvas.h"
#include "Engine/Interface/CanvasGroup.h"
#include "Engine/Interface/Mask.h"
#include "Engine/Objects/ErrorBoundary.h"

#include <algorithm>

void CanvasPicture::ReadTree()
{
    if (isTreeKnown)
        return;
    isTreeKnown = true;
    items.clear();
    masks.clear();
    groups.clear();
    Read(canvas.Object(), -1, -1);

    // The scale decides how sharp letters are drawn.
    if (scale != canvas.ScaleFactor())
        DrawAnew();
    scale = canvas.ScaleFactor();
}

void CanvasPicture::DrawAnew()
{
    for (const Item& item : items)
        item.graphic->Changed();
}

void CanvasPicture::Read(SceneObject& object, int mask, int group)
{
    if (!object.IsActiveInHierarchy() || object.IsDestroyed())
        return;
    if (const Canvas* other = object.Get<Canvas>();
        other && other != &canvas && (!other->IsEnabled() || other->IsOnItsOwn()))
        return;
    int maskBelow = mask;
    for (const auto& component : object.Components())
    {
        const ComponentClassInfo& info = component->Class();
        if (!component->IsEnabled())
            continue;
        if (void* fading = info.Cast(*component, KeyOf<CanvasGroup>()))
        {
            groups.push_back({static_cast<CanvasGroup*>(fading), group, 1.0f, false});
            group = static_cast<int>(groups.size()) - 1;
        }
        else if (info.Cast(*component, KeyOf<::Mask>()))
        {
            masks.push_back({object.Get<LayoutRect>(), mask});
            maskBelow = static_cast<int>(masks.size()) - 1;
        }
        else if (void* graphic = info.Cast(*component, KeyOf<Graphic>()))
            items.push_back({static_cast<Graphic*>(graphic), mask, group, SIZE_MAX, 0});
    }
    for (const auto& child : object.Children())
        Read(*child, maskBelow, group);
}

void CanvasPicture::ReadAlphas()
{
    for (Group& group : groups)
    {
        const float alpha = group.group->Alpha() * (group.around >= 0 ? groups[group.around].alpha : 1.0f);
        group.hasChanged = alpha != group.alpha;
        group.alpha = alpha;
    }
}

void CanvasPicture::Update()
{
    ReadTree();
    ReadAlphas();
    bool hasChanged = false;
    size_t quadCount = 0;
    for (Item& item : items)
    {
        Graphic& graphic = *item.graphic;
        if (graphic.hasChanged)
        {
            graphic.mesh.Clear();
            Guarded(graphic, "drawing", [&] { graphic.Draw(graphic.mesh, scale); });
        }
        const size_t ownCount = graphic.mesh.Quads().size();
        const bool isFading = item.group >= 0 && groups[item.group].hasChanged;
        if (graphic.hasChanged || graphic.hasMoved || isFading || item.firstQuad != quadCount ||
            item.quadCount != ownCount)
        {
            item.firstQuad = quadCount;
            item.quadCount = ownCount;
            vertices.resize(std::max(vertices.size(), (quadCount + ownCount) * 4), PaintVertex{{}, {}, Colour::White});
            Write(item);
            graphic.hasChanged = false;
            graphic.hasMoved = false;
            hasChanged = true;
        }
        quadCount += ownCount;
    }
    // In a new tree all elements have changed. When none is left, only the old vertices tell.
    if (!hasChanged && vertices.size() == quadCount * 4)
        return;
    vertices.resize(quadCount * 4, PaintVertex{{}, {}, Colour::White});
    MakeBatches();
    mesh.Set(vertices, std::span(indexes).first(quadCount * 6));
}

void CanvasPicture::Write(const Item& item)
{
    if (item.quadCount == 0)
        return;
    const Matrix4& world = item.graphic->Object().WorldMatrix();
    const float alpha = item.group >= 0 ? groups[item.group].alpha : 1.0f;
    const Colour tint = item.graphic->tint.WithAlpha(item.graphic->tint.a * alpha);
    Vector3 shift;
    if (const Vector3 place = world.Position(); item.graphic->IsSharp() && !canvas.Root().GetCamera())
        shift = {std::round(place.x) - place.x, std::round(place.y) - place.y, 0.0f};
    PaintVertex* vertex = &vertices[item.firstQuad * 4];
    for (const GraphicMesh::Quad& quad : item.graphic->mesh.Quads())
    {
        const PaintColour colour = quad.colour * tint;
        for (int i = 0; i < 4; ++i)
            *vertex++ = {world.TransformPoint({quad.corners[i].x, quad.corners[i].y, 0.0f}) + shift, quad.uvs[i],
                         colour};
    }
}

void CanvasPicture::MakeBatches()
{
    batches.clear();
    for (const Item& item : items)
        for (size_t i = 0; i < item.quadCount; ++i)
        {
            const Ref<Texture>& texture = item.graphic->mesh.Quads()[i].texture;
            if (batches.empty() || batches.back().mask != item.mask || !(batches.back().texture == texture))
                batches.push_back({texture, item.mask, item.firstQuad + i, 0});
            ++batches.back().quadCount;
        }

    for (uint32_t quad = static_cast<uint32_t>(indexes.size() / 6); quad < vertices.size() / 4; ++quad)
        for (const uint32_t corner : {0, 1, 2, 0, 2, 3})
            indexes.push_back(quad * 4 + corner);
}

void CanvasPicture::Draw()
{
    for (const Batch& batch : batches)
    {
        Painter::Style style{.texture = batch.texture.Get()};
        if (batch.mask >= 0)
            style.clip = ClipOf(batch.mask);
        Painter::Draw(mesh, style, static_cast<int>(batch.firstQuad * 6), static_cast<int>(batch.quadCount * 6));
    }
}

Rect CanvasPicture::ClipOf(int mask) const
{
    const Camera* camera = canvas.Root().GetCamera();
    Vector2 low = Vector2::Zero;
    Vector2 high = canvas.PixelSize();
    for (; mask >= 0; mask = masks[mask].around)
    {
        Vector2 maskLow{INFINITY, INFINITY};
        Vector2 maskHigh = -maskLow;
        for (Vector3 corner : masks[mask].rect->WorldCorners())
        {
            if (camera)
                corner = camera->WorldToScreen(corner);
            maskLow = {std::min(maskLow.x, corner.x), std::min(maskLow.y, corner.y)};
            maskHigh = {std::max(maskHigh.x, corner.x), std::max(maskHigh.y, corner.y)};
        }
        low = {std::max(low.x, maskLow.x), std::max(low.y, maskLow.y)};
        high = {std::min(high.x, maskHigh.x), std::min(high.y, maskHigh.y)};
    }
    return {low.x, low.y, std::max(0.0f, high.x - low.x), std::max(0.0f, high.y - low.y)};
}

bool CanvasPicture::IsSeenAt(const Item& item, Vector2 point) const
{
    const Camera* camera = canvas.Root().GetCamera();
    if (!item.graphic->IsTouchable() || !item.graphic->GetRect().ContainsScreenPoint(point, camera))
        return false;
    for (int mask = item.mask; mask >= 0; mask = masks[mask].around)
        if (!masks[mask].rect->ContainsScreenPoint(point, camera))
            return false;
    return true;
}
