#include "Common/ModelPreview/BaseModelPreview.h"
#include "Engine/Interface/LayoutRect.h"

// Shows models on the stage of the menu, where the camera goes to them.
class ShopModelPreviewManager final : public BaseModelPreview, public IShopModelPreviewManager
{
public:
    void PostResolved() override
    {
        BaseModelPreview::PostResolved();
        InitContainer();
    }

    void StartShow(const SceneObject* model, LayoutRect* place) override { StartShow(model, {}, {}, place); }
    void StartShow(const SceneObject* model, const Vector3& position, const Vector3& eulerAngles,
                   LayoutRect* place) override
    {
        if (!model || !place)
            return;
        targetRectTransform = place;
        InitTargetModel(*model);
        container->SetPose(position, Quaternion::Euler(eulerAngles));
    }

    void Describe(Fields& fields) override
    {
        BaseModelPreview::Describe(fields);
        fields("containerWorldSpacePosition", containerWorldSpacePosition);
    }

private:
    void InitContainer() override
    {
        BaseModelPreview::InitContainer();
        container->SetPosition(containerWorldSpacePosition);
    }

    Vector3 containerWorldSpacePosition{0.0f, 3000.0f, 0.0f}; // set by designers
};
static const ComponentClass<ShopModelPreviewManager> componentClass{"ShopModelPreviewManager", Singleton};
