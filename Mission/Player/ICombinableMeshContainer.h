#pragma once

#include "Engine/Objects/Ref.h"

class SceneObject;

// A model whose clothes are to become one mesh.
class ICombinableMeshContainer : public virtual Tracked
{
public:
    // Its children are the parts. None when there is no model now.
    virtual SceneObject* GetCombinableObject() const = 0;
    virtual void OnMeshCombined() = 0;
};
