#pragma once

class SceneObject;

// A model whose clothes are to become one mesh.
class ICombinableMeshContainer
{
public:
    virtual ~ICombinableMeshContainer() = default;

    // Its children are the parts. None when there is no model now.
    virtual SceneObject* GetCombinableObject() const = 0;
    virtual void OnMeshCombined() = 0;
};
