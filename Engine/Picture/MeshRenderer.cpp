#include "Engine/Picture/MeshRenderer.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/DrawList.h"

static const ComponentClass<MeshRenderer> componentClass{"MeshRenderer"};

void MeshRenderer::Describe(Fields& fields)
{
    Renderer::Describe(fields);
    fields("mesh", mesh);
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
