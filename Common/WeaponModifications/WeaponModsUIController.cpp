#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/WeaponModifications/IWeaponModsView.h"
#include "Common/WeaponModifications/IWeaponProgressionTracker.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Storage/IStorageManager.h"

#include <algorithm>

// Spends the points of a weapon on its modifications, and gems on levels, more points and a new start.
class WeaponModsUIController final : public BaseUIController, public IWeaponModsUIController
{
public:
    void SetCurrentWeaponName(std::string_view name) override { currentWeaponName = name; }
    void OnOpen() override;
    void ChooseMode(int line, int row) override;
    void OnUpgradeButtonPressed() override;
    void OnBuyResetButtonPressed() override;
    void OnBuyLevelButtonPressed() override;
    void OnBuyPointButtonPressed() override;
    bool LineIsAvailable(int lineIndex) const override { return CurrentWeaponLevel() > WeightOfLine * lineIndex; }

    void Describe(Fields& fields) override
    {
        fields("gemsForLevel", gemsForLevel)("gemsForPoint", gemsForPoint)("gemsForReset", gemsForReset);
    }

private:
    static constexpr int WeightOfLine = 5; // levels of the weapon

    int CurrentWeaponLevel() const { return weaponProgressionTracker->CurrentLevel(currentWeaponName); }
    const ModLevels& Installed() const { return weaponModsManager->GetInstaledModLevels(currentWeaponName); }
    const ModLevels& Maximum() const { return weaponModsManager->GetModMaxLevels(currentWeaponName); }
    bool EnoughGems(int cost) const { return storageManager->Gems() >= cost; }
    void SpendSomeGems(int value) { storageManager->SetGems(storageManager->Gems() - value); }

    int MaxUsefulLevel() const;
    bool UpgradeAvailable() const;
    bool BuyLevelIsAvailable() const;
    bool BuyPointIsAvailable() const;
    bool BuyResetIsAvailable() const;
    void UpdateView();

    // Set by designers
    int gemsForLevel = 30;
    int gemsForPoint = 30;
    int gemsForReset = 30;

    Inject<IWeaponModsView> weaponModsView;
    Inject<IWeaponProgressionTracker> weaponProgressionTracker;
    Inject<IWeaponModsManager> weaponModsManager;
    Inject<IStorageManager> storageManager;

    std::string currentWeaponName;
    int chosenLine = 0;
    int chosenRow = 0;
};
static const ComponentClass<WeaponModsUIController> componentClass{"WeaponModsUIController", Singleton};

void WeaponModsUIController::OnOpen()
{
    BaseUIController::OnOpen();
    weaponModsView->CreateModsField(Installed(), Maximum());
    ChooseMode(0, 0);
}

void WeaponModsUIController::ChooseMode(int line, int row)
{
    chosenLine = line;
    chosenRow = row;
    weaponModsView->SetSelectionFrame(line, row);
    UpdateView();
}

// What can be done

bool WeaponModsUIController::UpgradeAvailable() const
{
    return Installed().at(chosenLine).at(chosenRow) < Maximum()[chosenLine][chosenRow] &&
           weaponProgressionTracker->FreeProgressionPoints(currentWeaponName) > 0 && LineIsAvailable(chosenLine);
}

// Further levels bring points that no modification is left to take.
int WeaponModsUIController::MaxUsefulLevel() const
{
    return weaponProgressionTracker->MaxAchievableLevel(currentWeaponName) +
           std::min(0, weaponModsManager->GetAdditionalPointsLimit(currentWeaponName));
}

bool WeaponModsUIController::BuyLevelIsAvailable() const
{
    return CurrentWeaponLevel() < MaxUsefulLevel() && EnoughGems(gemsForLevel);
}

bool WeaponModsUIController::BuyPointIsAvailable() const
{
    return weaponProgressionTracker->AdditionalProgressionPoints(currentWeaponName) <
               weaponModsManager->GetAdditionalPointsLimit(currentWeaponName) &&
           EnoughGems(gemsForPoint) && CurrentWeaponLevel() > 0;
}

bool WeaponModsUIController::BuyResetIsAvailable() const
{
    const auto hasProgress = [](const std::vector<int>& line)
    { return std::ranges::any_of(line, [](int level) { return level > 0; }); };
    return std::ranges::any_of(Installed(), hasProgress) && EnoughGems(gemsForReset);
}

// Doing it

void WeaponModsUIController::OnUpgradeButtonPressed()
{
    if (!UpgradeAvailable())
        return;
    weaponProgressionTracker->SpendProgressionPoint(currentWeaponName);
    weaponModsManager->UpgradeMode(currentWeaponName, chosenLine, chosenRow);
    UpdateView();
}

void WeaponModsUIController::OnBuyResetButtonPressed()
{
    if (!BuyResetIsAvailable())
        return;
    SpendSomeGems(gemsForReset);
    weaponModsManager->ResetInstaledMods(currentWeaponName);
    weaponProgressionTracker->ResetSpendProgressionPoints(currentWeaponName);
    UpdateView();
}

void WeaponModsUIController::OnBuyLevelButtonPressed()
{
    if (!BuyLevelIsAvailable())
        return;
    SpendSomeGems(gemsForLevel);
    weaponProgressionTracker->ForcedLevelUp(currentWeaponName);
    UpdateView();
}

void WeaponModsUIController::OnBuyPointButtonPressed()
{
    if (!BuyPointIsAvailable())
        return;
    SpendSomeGems(gemsForPoint);
    weaponProgressionTracker->AddProgressionPoint(currentWeaponName);
    UpdateView();
}

void WeaponModsUIController::UpdateView()
{
    const ModLevels& installed = Installed();
    std::vector<std::vector<Sprite*>> icons(installed.size());
    std::vector<bool> available;
    for (int line = 0; line < static_cast<int>(installed.size()); ++line)
    {
        available.push_back(LineIsAvailable(line));
        for (int row = 0; row < static_cast<int>(installed[line].size()); ++row)
            icons[line].push_back(weaponModsManager->GetModIcon(currentWeaponName, line, row, installed[line][row]));
    }
    weaponModsView->UpdateModDescription(weaponModsManager->GetModName(currentWeaponName, chosenLine, chosenRow),
                                         weaponModsManager->GetModDescription(currentWeaponName, chosenLine, chosenRow,
                                                                              installed[chosenLine][chosenRow]));
    weaponModsView->UpdateUpgradeButton(UpgradeAvailable());
    weaponModsView->UpdateModsIcons(icons);
    weaponModsView->UpdateLinesStatuses(available);
    weaponModsView->UpdateModsProgress(installed, Maximum());
    weaponModsView->UpdateBuyLevelButton(BuyLevelIsAvailable(), gemsForLevel);
    weaponModsView->UpdateBuyPointButton(BuyPointIsAvailable(), gemsForPoint);
    weaponModsView->UpdateResetButton(BuyResetIsAvailable(), gemsForReset);
    weaponModsView->UpdateWeaponProgress(CurrentWeaponLevel(),
                                         weaponProgressionTracker->FreeProgressionPoints(currentWeaponName),
                                         weaponProgressionTracker->CurrentExp(currentWeaponName),
                                         weaponProgressionTracker->ExpForLevelUp(currentWeaponName));
}
