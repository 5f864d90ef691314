#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/EventController/EventController.h"
#include "Common/WeaponModifications/IWeaponModsManager.h"
#include "Common/WeaponModifications/IWeaponProgressionTracker.h"
#include "Engine/Objects/Component.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Preference/IPreferenceManager.h"

#include <map>

class BaseMod;
class ModsComposition;

class WeaponModsManager final : public Component, public EventOwner<IWeaponModsManager>
{
public:
    void GetModedVersion(IModable& source, const ModLevels* levelsToInstal) override;

    void UpgradeMode(std::string_view key, int line, int row) override;
    bool ItemIsModdable(std::string_view key) const override;
    const ModLevels& GetInstaledModLevels(std::string_view key) override;
    void SetInstaledModLevels(std::string_view key, const ModLevels& levels) override;
    const ModLevels& GetModMaxLevels(std::string_view key) override;
    void ResetInstaledMods(std::string_view key) override;
    int GetAdditionalPointsLimit(std::string_view key) const override;

    Sprite* GetModIcon(std::string_view key, int line, int row, int level) const override;
    std::string GetModName(std::string_view key, int line, int row) const override;
    std::string GetModDescription(std::string_view key, int line, int row, int level) const override;

private:
    // None for what is no weapon.
    const ModsComposition* FindComposition(std::string_view key) const;
    const ModsComposition& CompositionOf(std::string_view key) const;
    const BaseMod& ModOf(std::string_view key, int line, int row) const;

    // One for each modification of a weapon.
    template <class Level>
    ModLevels MakeLevels(const ModsComposition& composition, Level level) const;

    Inject<IPreferenceManager> preferenceManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IWeaponProgressionTracker> weaponProgressionTracker;

    // By weapon, filled when first asked for.
    std::map<std::string, ModLevels, std::less<>> instaledLevels;
    std::map<std::string, ModLevels, std::less<>> maxLevels;
};
