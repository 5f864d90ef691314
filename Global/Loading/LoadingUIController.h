#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Maths/Shapes.h"
#include "Global/Loading/ILoadingUIController.h"
#include "Global/Loading/ILoadingView.h"
#include "Global/Localization/ILocalizationManager.h"

class Camera;
class RenderTexture;
class ShopItemInfo;

// The loading screen: a bar on a fixed time curve, a hint, and a picture or a turning thing from the shop.
class LoadingUIController final : public BaseUIController, public ILoadingUIController, public IPostResolved
{
public:
    ~LoadingUIController() override;

    // What it needs loads scenes, which needs this.
    using PostResolveDependency = Types<>;

    void OnOpen() override;
    void OnClose() override;
    void OpenLoading() override;
    void CloseLoading() override;
    bool HasLoading() const override { return IsOpened(); }
    void PostResolved() override;

    void Describe(Fields& fields) override;
    void Frame() override;

private:
    void Begin();
    void CloseView();
    void ShowPercent(int percent);
    void ShowItem(const ShopItemInfo& item);
    void ReturnPreviewItem();
    void FocusCameraOnPreviewItem();
    void TurnPreviewItem();

    // False when there is nothing to draw into.
    bool CreateRender();
    void ReleaseRender();

    // Set by designers
    Ref<Camera> cameraForPreview;
    Ref<SceneObject> spawnPosition;
    std::vector<Texture*> backgroundTextures;

    Inject<ILoadingView> loadingView;
    Inject<ILocalizationManager> localizationManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPoolManager> poolManager;

    int displayedValue = 0;     // percent
    float progressTimer = 0.0f; // game time since it was opened
    bool isClosing = false;
    const ShopItemInfo* shownItem = nullptr;
    Ref<SceneObject> previewItemInstance;
    RenderTexture* temporaryRenderTexture = nullptr;
    Bounds boundItemInstance;
};
