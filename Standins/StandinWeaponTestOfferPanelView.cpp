/*
 * Provides a pop-up panel whose own methods do nothing: both Open overloads, the sprite and the
 * currency button have no effect.
 */
#include "Common/PanelManager/BaseView.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/UIWeaponTestOfferPanel/IWeaponTestOfferPanelView.h"

// Offers nothing.
class StandinWeaponTestOfferPanelView final : public BaseView, public IWeaponTestOfferPanelView
{
public:
    void Open() override {}
    void Open(const WeaponOfferContainer&) override {}
    // Null on every call, so a caller must check the result before dereferencing it.
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::PopUp; }
    void SetOfferSprite(Sprite*) override {}
    void ActivateAddCurrencyButton(bool) override {}
};
static const ComponentClass<StandinWeaponTestOfferPanelView> componentClass{"WeaponTestOfferPanelView"};
