#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Vector.h"

class LayoutRect;
class SceneObject;

// Shows a model that fingers can turn in a rectangle of the interface.
class IModelPreviewManager : public virtual IBean
{
public:
    virtual void StartShow(const SceneObject* model, LayoutRect* place) = 0;
    virtual void StopShow() = 0;
    virtual void TriggerModelAction() = 0;

    // The copy that is shown, or none.
    virtual SceneObject* GetTargetModel() const = 0;
};

// The same on the stage of the menu.
class IShopModelPreviewManager : public virtual IModelPreviewManager
{
public:
    using IModelPreviewManager::StartShow;
    virtual void StartShow(const SceneObject* model, const Vector3& position, const Vector3& eulerAngles,
                           LayoutRect* place) = 0;
};
