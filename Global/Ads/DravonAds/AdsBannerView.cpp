#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/Canvas.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Window/Screen.h"
#include "Global/Ads/DravonAds/DravonApps.h"
#include "Global/Ads/DravonAds/IAdsBannerView.h"
#include "Global/CanvasManager/ICanvasManager.h"

class AdsBannerView final : public BaseView, public IAdsBannerView
{
public:
    IUIController* GetCurrentController() const override { return adsBannerController; }
    ViewType GetViewType() const override { return ViewType::Banner; }

    using BaseView::Open;
    void Open(const AppInfo& app) override
    {
        BaseView::Open();
        appInfo = &app;
        title->SetText(app.Name());
        splash->SetSprite(app.BannerSplash());
        Place();
    }

    void DownloadButtonClick()
    {
        if (appInfo)
            adsBannerController->Download(*appInfo);
    }

    void Describe(Fields& fields) override
    {
        fields("title", title)("splash", splash)("bannerTransform", bannerTransform);
        fields.Operation("DownloadButtonClick", &AdsBannerView::DownloadButtonClick);
    }

private:
    void Place()
    {
        constexpr float shift = 0.05f; // from the left, as a part of the screen
        const Vector2 size = globalCanvas->GetBannerPanelSize(true);
        bannerTransform->SetInsetFromLeft(0.0f, size.x);
        bannerTransform->SetInsetFromBottom(0.0f, size.y);
        const Vector2 corner = bannerTransform->OffsetMin();
        const float pixels = Screen::Width() * shift;
        bannerTransform->SetOffsetMin({corner.x + pixels / bannerTransform->GetCanvas()->ScaleFactor(), corner.y});
    }

    // Set by designers
    Ref<Text> title;
    Ref<SpriteImage> splash;
    Ref<LayoutRect> bannerTransform;

    Inject<IAdsBannerController> adsBannerController;
    Inject<IGlobalCanvas> globalCanvas;

    const AppInfo* appInfo = nullptr;
};
static const ComponentClass<AdsBannerView> componentClass{"AdsBannerView"};
