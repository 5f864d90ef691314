#include "Global/CanvasManager/GlobalCanvas.h"

#include "Engine/Interface/Canvas.h"
#include "Engine/Services/AdService.h"
#include "Engine/Window/ScreenUtils.h"

#include <stdexcept>

static const ComponentClass<GlobalCanvas> componentClass{"GlobalCanvas"};

namespace
{
constexpr float PercentageOfBannerSize = 20.0f; // free space above the banner

// Banners for our own games stand so far from the left, as a part of the screen.
constexpr float BannerMargin = 0.05f;
}

void GlobalCanvas::Describe(Fields& fields)
{
    fields("canvasComponent", canvasComponent);
    fields("bannerPanel", bannerPanel)("bannerForSizeControl", bannerForSizeControl)("canvasPanel", canvasPanel);
    fields("panelsForScale", panelsForScale)("waitingPanel", waitingPanel);
}

void GlobalCanvas::PostResolved()
{
    if (Object().Parent())
        throw std::runtime_error("Canvas should be root object");
    menuToolbarView->Open();
    mainUIView->Open();
    adsManager->ToggleBanner(true);
}

void GlobalCanvas::OpenGlobalView(GlobalView type)
{
    menuToolbarView->Open();
    switch (type)
    {
    case GlobalView::Menu:
        mainUIView->Open();
        break;
    case GlobalView::Shop:
        shopView->Open();
        break;
    case GlobalView::Map:
        mapView->Open();
        break;
    case GlobalView::IAPCredits:
        iapView->Open(IAPViewTab::Gems, false);
        break;
    }
    canvasComponent->SetEnabled(true);
    adsManager->ToggleBanner(type != GlobalView::Shop);
}

void GlobalCanvas::CloseGlobalView()
{
    canvasComponent->SetEnabled(false);
    menuToolbarView->Close();
    if (IView* content = panelManager->GetCurrentOpenedContentView())
        content->Close();
    adsManager->ToggleBanner(false);
}

Vector2 GlobalCanvas::GetBannerPanelSize(bool showBanner) const
{
    if (!showBanner)
        return Vector2::Zero;
    const Vector2 canvas = canvasComponent->PixelSize();
    const Vector2 banner = AdService::BannerSize * ScreenUtils::DpxRatio();
    const float margin = Screen::Width() * BannerMargin;
    bannerForSizeControl->SetAnchors(Vector2::Zero, {(margin + banner.x) / canvas.x, banner.y / canvas.y});
    return bannerForSizeControl->Size();
}

void GlobalCanvas::CalculateSizeForBanner(bool showBanner)
{
    const Vector2 size = GetBannerPanelSize(showBanner);
    bannerPanel->SetInsetFromLeft(0.0f, size.x);
    bannerPanel->SetInsetFromBottom(0.0f, size.y);
    if (!panelsScaled)
        LiftPanelsAboveBanner();
    panelsScaled = true;
}

// World positions on this canvas are pixels.
void GlobalCanvas::LiftPanelsAboveBanner()
{
    const float top = bannerPanel->WorldCorners()[1].y;
    const float limit = top + top * PercentageOfBannerSize / 100.0f;
    for (const Ref<LayoutRect>& panel : panelsForScale)
        if (const float overlap = limit - panel->WorldCorners()[0].y; overlap > 0.0f)
            panel->SetOffsetMin({panel->OffsetMin().x, overlap * canvasPanel->Height() / Screen::Height()});
}
