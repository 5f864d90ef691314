#pragma once

#include "Bindero/Core/IBean.h"

class ICombinableMeshContainer;

class ISkinnedMeshCombiner : public virtual IBean
{
public:
    // Makes one mesh of the container's parts in the next frame.
    virtual void CombineSkinMeshes(ICombinableMeshContainer& skinMeshInside) = 0;
};
