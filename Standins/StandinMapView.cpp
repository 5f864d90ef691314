#include "Common/Map/IMapManager.h"
#include "Common/PanelManager/BaseView.h"
#include "Engine/Input/Pointer.h"
#include "Engine/Interface/LayoutRect.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Map/IMapUIController.h"

// The map over the whole screen. A tap puts the player's mark there, another one on it takes it away.
class StandinMapView final : public BaseView, public IMapView, public IBackButtonListener
{
public:
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }
    void ShowInfoPanel(const IBaseMapInfo&) override {}
    void CloseInfoPanel() override {}
    void SetAdsButtonStatus(bool) override {}

    void BackButtonClicked(bool) override { Continue(); }
    void Continue() { canvasManager->OpenSceneView(); }

    void Tap(Pointer& pointer)
    {
        if (pointer.isDragging || pointer.isLost)
            return;
        const Vector2 point = picture->ScreenToLocalPoint(pointer.position), size = picture->Size();
        const Vector2 place = picture->Pivot() + Vector2{point.x / size.x, point.y / size.y};
        MapIconType type = MapIconType::None;
        int id = -1;
        if (mapManager->GetPressedMark({place.x, place.y, 0.0f}, type, id) && type == MapIconType::UserMark)
            mapManager->RemoveUserMark();
        else
            mapManager->SetUserMark(place);
    }

    void Describe(Fields& fields) override
    {
        fields("picture", picture);
        fields.Operation("Continue", &StandinMapView::Continue);
        fields.Operation("Tap", &StandinMapView::Tap);
    }

private:
    Ref<LayoutRect> picture; // set by designers

    Inject<IMapManager> mapManager;
    Inject<ICanvasManager> canvasManager;
};
static const ComponentClass<StandinMapView> componentClass{"MapView"};
