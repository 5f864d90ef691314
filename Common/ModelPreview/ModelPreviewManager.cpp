#include "Common/ModelPreview/BaseModelPreview.h"
#include "Engine/Interface/LayoutRect.h"
#include "Engine/Physics/Collider.h"

#include <algorithm>

// Keeps the model as large as its rectangle.
class ModelPreviewManager final : public BaseModelPreview
{
public:
    void StartShow(const SceneObject* model, LayoutRect* place) override
    {
        if (!model || !place)
            return;
        targetRectTransform = place;
        InitContainer();
        InitTargetModel(*model);
    }

    void Frame() override
    {
        BaseModelPreview::Frame();
        if (targetBoxCollider && GetTargetModel() && targetRectTransform)
            Resize();
    }

private:
    void Resize()
    {
        const ModelPreviewInfo& info = *modelPreviewInfo;
        const Vector3& size = targetBoxCollider->Size();
        const Vector2 room = targetRectTransform->Size();
        if (room.x <= 0.0f || room.y <= 0.0f)
            return;
        const float high = size.y / (room.y * info.ReferenceColliderHeihgt / info.ReferenceHeihgt);
        const float wide = std::max(size.x, size.z) / (room.x * info.ReferenceColliderWidth / info.ReferenceWidth);
        const float distance = info.ReferenceMultipler * std::max(high, wide) / info.CanvasPlaneDistance;
        const Vector3 eye = uiCameraManager->GetCameraPosition();
        container->SetPosition(eye + (targetRectTransform->Object().Position() - eye) * distance -
                               targetBoxCollider->Centre());
    }
};
static const ComponentClass<ModelPreviewManager> componentClass{"ModelPreviewManager", Singleton};
