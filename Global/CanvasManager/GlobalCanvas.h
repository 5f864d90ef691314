#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/IPanelManager.h"
#include "Common/ShopPreviewManager/IShopPreviewManager.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/SceneObject.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/IAP/IIAPView.h"
#include "Global/MainUIPanel/IMainUIView.h"
#include "Global/Map/IMapUIController.h"
#include "Global/MenuUIToolbar/IMenuToolbarView.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Shop/IShopView.h"

#include <vector>

class Canvas;
class LayoutRect;

// Shows the screens of the menu, and keeps them clear of the banner.
class GlobalCanvas final : public Component, public IGlobalCanvas, public IPostResolved
{
public:
    // What the first screen shows.
    using PostResolveDependency = Types<IAdsManager, IShopPreviewManager, IShopUIController>;

    void PostResolved() override;
    void OpenGlobalView(GlobalView type) override;
    void CloseGlobalView() override;
    void CalculateSizeForBanner(bool showBanner) override;
    Vector2 GetBannerPanelSize(bool showBanner) const override;
    void OpenWaitingPanel() override { waitingPanel->SetActive(true); }

    void Describe(Fields& fields) override;

private:
    void LiftPanelsAboveBanner();

    Inject<IPanelManager> panelManager;
    Inject<IShopView> shopView;
    Inject<IMainUIView> mainUIView;
    Inject<IMenuToolbarView> menuToolbarView;
    Inject<IIAPView> iapView;
    Inject<IMapView> mapView;
    Inject<IAdsManager> adsManager;

    // Set by designers
    Ref<Canvas> canvasComponent;
    Ref<LayoutRect> bannerPanel;
    Ref<LayoutRect> bannerForSizeControl; // measures the banner in units of the canvas
    Ref<LayoutRect> canvasPanel;          // as large as the canvas
    std::vector<Ref<LayoutRect>> panelsForScale;
    Ref<SceneObject> waitingPanel;

    bool panelsScaled = false;
};
