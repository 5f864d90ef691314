/*
 * Declares the pop-up in which the player picks a weapon or leaves for the shop. Open asks for
 * pauses of time and sound with this object as the one who asks, and Close gives them back under
 * the same identity. The controller decides what the places show; the view adds the colours of the
 * icons.
 */
#pragma once

#include "Common/PanelManager/BaseView.h"
#include "Engine/Maths/Colour.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeManager/ITimeScaleManager.h"
#include "Mission/WeaponSelector/IWeaponSelectorView.h"
#include "Mission/WeaponSelector/WeaponItem.h"

class ICanvasManager;
class ICommonGameUIController;
class IGameWheelOfFortuneManager;
class IWeaponSelectorController;

// The game stands still while the player chooses a weapon.
class WeaponSelectorView final : public BaseView,
                                 public IWeaponSelectorView,
                                 public IBackButtonListener,
                                 public ITimeScaleChanger,
                                 public ISoundPauseChanger
{
public:
    void Open() override;
    void Close() override;
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::PopUp; }
    // Back closes the wheel without changing the weapon, whatever the flag says.
    void BackButtonClicked(bool) override { Close(); }

    void ItemClick(WeaponSlot slot);
    void ShopButtonClick();

    void Describe(Fields& fields) override;

private:
    // Set by designers
    Colour selectedWeaponIconColor;
    // The alpha of this colour and of the selected one has no effect, as Open replaces it with 1
    // or 0.
    Colour unselectedWeaponIconColor;
    // The controller writes into these through a span, so filling the wheel does not change their
    // number.
    std::vector<WeaponItem> items;

    Inject<IWeaponSelectorController> weaponSelectorController;
    Inject<ICanvasManager> canvasManager;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ISoundManager> soundManager;
    Inject<IGameWheelOfFortuneManager> wheelOfFortuneManager;
};
