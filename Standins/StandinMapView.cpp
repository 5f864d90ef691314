/*
 * Shows the map with its info panel and turns taps into map positions. Tap converts the pointer's
 * place and hands it to the controller, which calls back ShowInfoPanel or CloseInfoPanel. Continue
 * and the back button both return to the scene view. The view itself keeps no selection; that
 * belongs to the controller.
 */
#include "Common/Map/IBaseMapInfo.h"
#include "Common/PanelManager/BaseView.h"
#include "Engine/Input/Pointer.h"
#include "Engine/Interface/LayoutRect.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Map/IMapUIController.h"

// The map over the whole screen, with a panel about a mark that was tapped.
class StandinMapView final : public BaseView, public IMapView, public IBackButtonListener
{
public:
    // Returns a real controller, where the other views of this kind return null.
    IUIController* GetCurrentController() const override { return mapUIController; }
    ViewType GetViewType() const override { return ViewType::Content; }
    // Copies name and icon into the panel at the time of the call, so later changes to the info do
    // not show until it is called again.
    void ShowInfoPanel(const IBaseMapInfo& info) override
    {
        infoPanel->SetActive(true);
        infoName->SetText(info.name);
        infoIcon->SetSprite(info.iconSprite);
    }
    void CloseInfoPanel() override { infoPanel->SetActive(false); }
    void SetAdsButtonStatus(bool) override {}

    // The panel is hidden first, so the next opening does not begin with the details of an earlier
    // mark.
    void Close() override
    {
        CloseInfoPanel();
        BaseView::Close();
    }

    void BackButtonClicked(bool) override { Continue(); }
    void Continue() { canvasManager->OpenSceneView(); }

    void Tap(Pointer& pointer)
    {
        // The end of a drag, or a lost pointer, must not place or select a mark.
        if (pointer.isDragging || pointer.isLost)
            return;
        // The size is a divisor below, so the picture needs a width and height other than zero.
        const Vector2 point = picture->ScreenToLocalPoint(pointer.position), size = picture->Size();
        // Turns a point measured from the pivot into a fraction of the picture. With pivot (0.5,
        // 0.5), size 800 by 400 and point (200, -100), the result is (0.75, 0.25).
        mapUIController->OnMapClicked(picture->Pivot() + Vector2{point.x / size.x, point.y / size.y});
    }
    // The view passes no station, as the controller already knows which mark is selected.
    void GoToStation() { mapUIController->GoToStation(); }

    void Describe(Fields& fields) override
    {
        fields("picture", picture)("infoPanel", infoPanel)("infoName", infoName)("infoIcon", infoIcon);
        fields.Operation("Continue", &StandinMapView::Continue);
        fields.Operation("Tap", &StandinMapView::Tap);
        fields.Operation("GoToStation", &StandinMapView::GoToStation);
    }

private:
    // Set by designers
    Ref<LayoutRect> picture;
    Ref<SceneObject> infoPanel;
    Ref<Text> infoName;
    Ref<SpriteImage> infoIcon;

    Inject<IMapUIController> mapUIController;
    Inject<ICanvasManager> canvasManager;
};
static const ComponentClass<StandinMapView> componentClass{"MapView"};
