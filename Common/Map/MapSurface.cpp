#include "Common/Map/MapSurface.h"

#include "Engine/Picture/MeshRenderer.h"
#include "Engine/Picture/StaticBatch.h"
#include "Global/LoadScene/ScenesDatabase.h"

#include <algorithm>

SceneObject& MapSurface::Replace(SceneObject& object, Kind newKind)
{
    if (current)
        current->Destroy();
    current = &object;
    kind = newKind;
    return object;
}

void MapSurface::ShowModel(const SceneObject& model, SceneObject& parent)
{
    SceneObject& object = Replace(SceneObject::Copy(model, {0.0f, YPosition, 0.0f}, {}, &parent), Kind::Mesh);
    object.Visit([&](SceneObject& part) { return part.SetLayer(parent.Layer()), true; });

    Bounds bounds;
    for (Renderer* renderer : object.GetAllInChildren<Renderer>())
        bounds.Include(renderer->WorldBounds());
    currentCenter = bounds.centre;
    currentSize = std::max(bounds.Size().x, bounds.Size().z);
    StaticBatch::CombineChildren(object);
}

void MapSurface::ShowPicture(const MapTexture& picture, Material* look, SceneObject& parent)
{
    SceneObject& object = Replace(SceneObject::Create("Picture", &parent), Kind::Flat);
    object.SetLayer(parent.Layer());
    auto& renderer = object.Add<MeshRenderer>();
    renderer.SetSharedMesh(&Mesh::Quad());
    renderer.SetSharedMaterial(look);
    renderer.Values().SetTexture(ShaderValues::IdOf("_MainTex"), picture.texture);

    currentCenter = {picture.centerPosition.x, YPosition, picture.centerPosition.z};
    currentSize = std::max(picture.size.x, picture.size.y);
    object.SetPose(currentCenter, Quaternion::Euler(90.0f, 0.0f, 0.0f));
    object.SetLocalScale({picture.size.x, picture.size.y, 1.0f});
}
