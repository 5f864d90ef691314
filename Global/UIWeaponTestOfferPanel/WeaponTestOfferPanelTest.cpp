#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Input/Input.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/UIWeaponTestOfferPanel/IWeaponTestOfferPanelUIController.h"
#include "Global/UIWeaponTestOfferPanel/IWeaponTestOfferPanelView.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Testing/MissionTest.h"

using WeaponTestOfferPanelTest = MissionTest;

TEST_F(WeaponTestOfferPanelTest, WaitsBehindTheMenuAndGivesALoadedWeapon)
{
    constexpr const char* weapon = "Weapon/Pistol/TaurBull";
    const auto& info = Bean<IDatabaseManager>().GetInfo<RangeWeaponInfo>(weapon);
    Bean<IStorageManager>().ChangeItemCount(info.currencyName, info.currencyPrice);
    Bean<IWeaponTestOfferPanelView>().Open({weapon, 0.25f});
    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
    world.Run(0.1f);
    Input::PressKey("Escape");
    world.RunFrame(0.02f);
    Input::ReleaseKey("Escape");
    world.RunFrame(0.02f);
    EXPECT_FALSE(Scenes::FindObject("Screens/Main")->IsActiveInHierarchy());
    EXPECT_FALSE(Scenes::FindObject("Dialogs/YesNo")->IsActiveInHierarchy());
    EXPECT_TRUE(Bean<IWeaponTestOfferPanelView>().IsActive());

    Bean<IWeaponTestOfferPanelUIController>().BuyButtonClick();
    world.Run(0.1f);
    EXPECT_EQ(Player().GetCurrentWeaponName(), weapon);
    EXPECT_EQ(Bean<IInventoryManager>().GetLoadedAmmo(), info.cartridgeClipSize);
}
