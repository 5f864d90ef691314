#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/ModelPreview/IModelPreviewManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/ShopPreviewManager/IShopPreviewManager.h"
#include "Common/UICamera/IUICameraManager.h"
#include "Engine/Objects/ComponentClass.h"

#include <map>

class PreviewPoints;
struct PreviewPosition;

class ShopPreviewManager final : public Component, public IShopPreviewManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<IShopModelPreviewManager>;

    void PostResolved() override;
    void SetCameraByShopCategory(ShopCategory category, bool instantly) override;
    void ViewModel(const SceneObject& model, ShopCategory category, LayoutRect& place, bool instantly) override;
    void ViewModel(const SceneObject& model, PreviewCategory category, LayoutRect& place, bool instantly) override;
    bool CheckModel(const SceneObject& model) const override { return ShownCopy(model) != nullptr; }
    void StopShow() override;
    SceneObject* GetTargetModel() const override { return shopModelPreviewManager->GetTargetModel(); }
    void SetShopContainerActive(bool active) override;
    void SetModelPosition(const SceneObject& model, const Vector3& position, bool isLocalPosition) override;
    void SetModelRotation(const SceneObject& model, const Vector3& eulerAngles) override;

    void Frame() override;
    void Describe(Fields& fields) override;

private:
    void Show(const SceneObject& model, const PreviewPosition* point, LayoutRect& place);
    void GoTo(const PreviewPosition* point, bool instantly);
    void FollowPlace(float way);
    SceneObject* ShownCopy(const SceneObject& model) const;

    Inject<IPoolManager> poolManager;
    Inject<IUICameraManager> uiCameraManager;
    Inject<IShopModelPreviewManager> shopModelPreviewManager;

    // Set by designers
    Ref<SceneObject> shopTemplate; // the stage, with its PreviewPoints
    Vector3 startShopPosition{0.0f, 3000.0f, 0.0f};

    Ref<SceneObject> shopContainer;
    Ref<PreviewPoints> points;
    const PreviewPosition* cameraPoint = nullptr; // of these points; where the camera is, or goes
    bool isCameraMoved = false;
    Ref<LayoutRect> modelPlace; // what the camera shows the model in
    std::map<const SceneObject*, Ref<SceneObject>> modelsInShop;
};
