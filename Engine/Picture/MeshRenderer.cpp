/*
 * Shows a mesh at its object's place through the base Renderer, or leaves that to a static batch.
 * JoinBatch takes the renderer out of its own showing and keeps the batch, which is marked as
 * changed from then on whenever this is switched on or off, or SetAlone is called while it is
 * active.
 */
#include "Engine/Picture/MeshRenderer.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/DrawList.h"
#include "Engine/Picture/StaticBatch.h"

static const ComponentClass<MeshRenderer> componentClass{"MeshRenderer"};

void MeshRenderer::Describe(Fields& fields)
{
    Renderer::Describe(fields);
    fields("mesh", mesh);
}

void MeshRenderer::SwitchedOn()
{
    if (batch)
        batch->hasChanged = true;
    // One that has a batch and isn't alone only tells the batch.
    if (!batch || isAlone)
        Renderer::SwitchedOn();
}

void MeshRenderer::SwitchedOff()
{
    if (batch)
        batch->hasChanged = true;
    Renderer::SwitchedOff();
}

void MeshRenderer::SetAlone(bool alone)
{
    isAlone = alone;
    if (!batch || !IsActiveAndEnabled())
        return;
    batch->hasChanged = true;
    if (alone)
        Renderer::SwitchedOn();
    else
        Renderer::SwitchedOff();
}

void MeshRenderer::JoinBatch(StaticBatch& newBatch)
{
    Renderer::SwitchedOff();
    batch = &newBatch;
}

Bounds MeshRenderer::WorldBounds() const
{
    return mesh ? mesh->GetBounds().Transformed(Object().WorldMatrix()) : Bounds{Object().Position(), {}};
}

void MeshRenderer::Collect(DrawList& list) const
{
    if (mesh)
        list.Add(*mesh, materials, Object().WorldMatrix(), values);
}
