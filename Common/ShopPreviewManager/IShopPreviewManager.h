#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/Database/ShopCategory.h"
#include "Engine/Maths/Vector.h"

class LayoutRect;
class SceneObject;

// The places of the stage. Weapons stand where everything else does.
NAMED_ENUM(PreviewCategory, MainMenu = 0, Default = 10, Weapons = 10, Clothes = 20, Accessories = 30, Items = 40,
           Skills = 50, Vehicles = 60, Customization = 70)

// Shows models on the stage of the menu: one at a time, filmed so that it stands in a rectangle of the screen. Fingers
// turn it where that rectangle, or something else, has an InputTouchPad.
//
//     previewManager->ViewModel(*mannequin, PreviewCategory::MainMenu, *playerPlace, false);
//     auto* figure = previewManager->GetTargetModel()->GetInChildren<ShopMannequin>();
class IShopPreviewManager : public virtual IBean
{
public:
    virtual void SetCameraByShopCategory(ShopCategory category, bool instantly) = 0;

    // A pooled copy of the template, in place of what was shown before.
    virtual void ViewModel(const SceneObject& model, ShopCategory category, LayoutRect& place, bool instantly) = 0;
    virtual void ViewModel(const SceneObject& model, PreviewCategory category, LayoutRect& place, bool instantly) = 0;

    // Whether the template was shown and its copy still exists.
    virtual bool CheckModel(const SceneObject& model) const = 0;
    virtual void StopShow() = 0;

    // What is shown now, or none.
    virtual SceneObject* GetTargetModel() const = 0;
    virtual void SetShopContainerActive(bool active) = 0;

    // Both do nothing for a template that was never shown.
    virtual void SetModelPosition(const SceneObject& model, const Vector3& position, bool isLocalPosition) = 0;
    virtual void SetModelRotation(const SceneObject& model, const Vector3& eulerAngles) = 0;
};
