/*
 * Offers a single way on from the shop: the back button and the Continue operation both end in
 * OpenSceneView of the canvas manager.
 */
#include "Common/PanelManager/BaseView.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Shop/IShopView.h"

// Closed.
class StandinShopView final : public BaseView, public IShopView, public IBackButtonListener
{
public:
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }
    void BackButtonClicked(bool) override { Continue(); }
    void Continue() { canvasManager->OpenSceneView(); }

    // Makes Continue reachable by its name, so renaming the string breaks whatever refers to it.
    void Describe(Fields& fields) override { fields.Operation("Continue", &StandinShopView::Continue); }

private:
    Inject<ICanvasManager> canvasManager;
};
static const ComponentClass<StandinShopView> componentClass{"ShopView"};
