/*
 * Opens and closes the wheel of weapons. Open lets the controller fill the items, colours their
 * icons, then pauses sound and time; Close ends both pauses. A click on an item or on the shop
 * button also goes through Close, so the game does not stay paused afterwards.
 */
#include "Mission/WeaponSelector/WeaponSelectorView.h"

#include "Engine/Interface/Button.h"
#include "Engine/Interface/SpriteImage.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/WeaponSelector/IWeaponSelectorController.h"

static const ComponentClass<WeaponSelectorView> componentClass{"WeaponSelectorView"};

void WeaponSelectorView::Describe(Fields& fields)
{
    fields("selectedWeaponIconColor", selectedWeaponIconColor);
    fields("unselectedWeaponIconColor", unselectedWeaponIconColor)("items", items);
    fields.Operation("ItemClick", &WeaponSelectorView::ItemClick);
    fields.Operation("Close", &WeaponSelectorView::Close);
    fields.Operation("ShopButtonClick", &WeaponSelectorView::ShopButtonClick);
}

void WeaponSelectorView::Open()
{
    BaseView::Open();
    // Must come before the loop, which reads the isSelected flags and button states set here.
    weaponSelectorController->FillItems(items);
    for (const WeaponItem& item : items)
    {
        Colour colour = item.isSelected ? selectedWeaponIconColor : unselectedWeaponIconColor;
        // A button that cannot be pressed marks a place without a weapon. Its icon has no sprite,
        // so an alpha of 0 keeps an empty patch from showing.
        colour.a = item.button->IsInteractable() ? 1.0f : 0.0f;
        item.icon->SetColour(colour);
    }
    soundManager->SetPause(*this, true);
    timeScaleManager->Pause(*this);
}

void WeaponSelectorView::Close()
{
    BaseView::Close();
    timeScaleManager->Resume(*this);
    soundManager->SetPause(*this, false);
    wheelOfFortuneManager->AddExtraTimeIfNeeded();
}

void WeaponSelectorView::ItemClick(WeaponSlot slot)
{
    weaponSelectorController->SelectItem(slot);
    Close();
}

void WeaponSelectorView::ShopButtonClick()
{
    // Comes first, so that this view's pauses are ended before the shop opens.
    Close();
    canvasManager->OpenGlobalView(GlobalView::Shop);
    commonGameUIController->OpenShopOnEquippedWeapon();
}
