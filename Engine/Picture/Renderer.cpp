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
    list.Limit(FrustumOf(viewProjection));
    for (const Candidate& candidate : candidates)
        if (layers.Has(candidate.layer) && list.Sees(candidate.bounds))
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
