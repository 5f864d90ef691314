#include "Engine/Picture/Renderer.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/DrawList.h"

void Renderer::Describe(Fields& fields)
{
    fields("materials", materials)("values", values);
}

void Renderer::SetSharedMaterial(Material* material)
{
    if (materials.empty())
        materials.resize(1);
    materials.front() = material;
}

void Renderer::NoteAll()
{
    candidates.clear();
    for (const Renderer* renderer : active)
        candidates.push_back({renderer, renderer->WorldBounds(), renderer->Object().Layer()});
}

void Renderer::CollectSeen(const Matrix4& viewProjection, LayerMask layers, DrawList& list)
{
    const Frustum frustum = FrustumOf(viewProjection);
    const DrawList::View& view = list.GetView();
    const auto isLarge = [&](const Bounds& bounds)
    {
        const float size = 4.0f * bounds.extents.SquaredLength();
        return size >= view.smallest * view.smallest &&
               size >= view.sharpness * view.sharpness * (bounds.centre - view.eye).SquaredLength();
    };
    for (const Candidate& candidate : candidates)
        if (layers.Has(candidate.layer) && isLarge(candidate.bounds) && Intersects(frustum, candidate.bounds))
            candidate.renderer->Collect(list);
}

void Renderer::SwitchedOn()
{
    if (index >= 0)
        return;
    index = static_cast<int>(active.size());
    active.push_back(this);
}

void Renderer::SwitchedOff()
{
    if (index < 0)
        return;
    active[index] = active.back();
    active[index]->index = index;
    active.pop_back();
    index = -1;
}
