/*
 * Divides the screen for weapon modifications in two. The controller takes the weapon's name, the
 * chosen modification and the button presses; the view is handed the levels, icons, costs and
 * button states to show. Both find a modification by line and row, in the same order as ModLevels.
 */
#pragma once

#include "Common/PanelManager/IView.h"
#include "Common/WeaponModifications/IWeaponModsManager.h"

#include <string>
#include <string_view>

class IWeaponModsUIController : public virtual IUIController
{
public:
    virtual void SetCurrentWeaponName(std::string_view name) = 0;
    virtual void ChooseMode(int line, int row) = 0;

    // Do nothing when their buttons cannot be used.
    virtual void OnUpgradeButtonPressed() = 0;
    virtual void OnBuyResetButtonPressed() = 0;
    virtual void OnBuyLevelButtonPressed() = 0;
    virtual void OnBuyPointButtonPressed() = 0;

    // Each line opens some levels of the weapon after the one before.
    virtual bool LineIsAvailable(int lineIndex) const = 0;
};

// Where the player improves a weapon.
class IWeaponModsView : public virtual IView
{
public:
    using IView::Open;
    // Would hide the Open of IView if the using declaration above were not there.
    virtual void Open(std::string_view weaponName) = 0;

    // Both tables go by line, then row, and need the same shape for each level to find its
    // maximum.
    virtual void CreateModsField(const ModLevels& installed, const ModLevels& maximum) = 0;
    virtual void SetSelectionFrame(int line, int row) = 0;
    virtual void UpdateModsProgress(const ModLevels& installed, const ModLevels& maximum) = 0;
    virtual void UpdateModsIcons(const std::vector<std::vector<Sprite*>>& icons) = 0;
    virtual void UpdateLinesStatuses(const std::vector<bool>& available) = 0;
    virtual void UpdateModDescription(const std::string& name, const std::string& description) = 0;
    virtual void UpdateUpgradeButton(bool interactable) = 0;
    virtual void UpdateBuyLevelButton(bool interactable, int cost) = 0;
    virtual void UpdateBuyPointButton(bool interactable, int cost) = 0;
    virtual void UpdateResetButton(bool interactable, int cost) = 0;
    // IWeaponProgressionTracker gives 0 as the experience for the next level once the last is
    // reached, so a bar that divides by expForUp must handle zero.
    virtual void UpdateWeaponProgress(int level, int freePoints, int currentExp, int expForUp) = 0;
};
