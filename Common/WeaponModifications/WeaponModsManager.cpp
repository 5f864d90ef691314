#include "Common/WeaponModifications/WeaponModsManager.h"

#include "Common/Texts/Texts.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Common/WeaponModifications/BaseMod.h"
#include "Common/WeaponModifications/ModsComposition.h"

#include <algorithm>

static const ComponentClass<WeaponModsManager> componentClass{"WeaponModsManager", Singleton};

static std::string StorageKey(std::string_view weapon, const BaseMod& mod)
{
    return std::string(weapon) + mod.GetName();
}

// What can be installed

// One of which the catalogue has lost a part is as good as none.
const ModsComposition* WeaponModsManager::FindComposition(std::string_view key) const
{
    const auto* weapon = dynamic_cast<const WeaponInfo*>(&databaseManager->GetInfo<IInfo>(key));
    if (!weapon)
        return nullptr;
    const auto isWhole = [this](const ModsComposition::Line& line)
    { return std::ranges::all_of(line.rows, [this](auto& mod) { return databaseManager->FindInfo<BaseMod>(mod); }); };
    static const ModsComposition none;
    const auto* composition = databaseManager->FindInfo<ModsComposition>(weapon->modsComposition);
    return composition && std::ranges::all_of(composition->lines, isWhole) ? composition : &none;
}

const ModsComposition& WeaponModsManager::CompositionOf(std::string_view key) const
{
    if (const ModsComposition* composition = FindComposition(key))
        return *composition;
    throw std::invalid_argument(std::string(key) + " is no weapon");
}

const BaseMod& WeaponModsManager::ModOf(std::string_view key, int line, int row) const
{
    return databaseManager->GetInfo<BaseMod>(CompositionOf(key).lines.at(line).rows.at(row));
}

template <class Level>
ModLevels WeaponModsManager::MakeLevels(const ModsComposition& composition, Level level) const
{
    ModLevels levels;
    for (const ModsComposition::Line& line : composition.lines)
    {
        std::vector<int>& row = levels.emplace_back();
        for (const std::string& name : line.rows)
            row.push_back(level(databaseManager->GetInfo<BaseMod>(name)));
    }
    return levels;
}

bool WeaponModsManager::ItemIsModdable(std::string_view key) const
{
    const ModsComposition* composition = FindComposition(key);
    return composition && !composition->lines.empty();
}

const ModLevels& WeaponModsManager::GetModMaxLevels(std::string_view key)
{
    const auto found = maxLevels.find(key);
    if (found != maxLevels.end())
        return found->second;
    return maxLevels[std::string(key)] =
               MakeLevels(CompositionOf(key), [](const BaseMod& mod) { return mod.MaxLevel(); });
}

int WeaponModsManager::GetAdditionalPointsLimit(std::string_view key) const
{
    int allLevels = 0;
    MakeLevels(CompositionOf(key), [&](const BaseMod& mod) { return allLevels += mod.MaxLevel(); });
    return allLevels - weaponProgressionTracker->MaxAchievableLevel(key) * weaponProgressionTracker->PointsPerLevel();
}

// What is installed

const ModLevels& WeaponModsManager::GetInstaledModLevels(std::string_view key)
{
    const auto found = instaledLevels.find(key);
    if (found != instaledLevels.end())
        return found->second;
    return instaledLevels[std::string(key)] = MakeLevels(
               CompositionOf(key), [&](const BaseMod& mod)
               { return std::clamp(preferenceManager->LoadValue(StorageKey(key, mod), 0), 0, mod.MaxLevel()); });
}

void WeaponModsManager::SetInstaledModLevels(std::string_view key, const ModLevels& levels)
{
    const ModsComposition& composition = CompositionOf(key);
    instaledLevels.insert_or_assign(std::string(key), levels);
    for (size_t line = 0; line < levels.size(); ++line)
        for (size_t row = 0; row < levels[line].size(); ++row)
        {
            const auto& mod = databaseManager->GetInfo<BaseMod>(composition.lines.at(line).rows.at(row));
            preferenceManager->SaveValue(StorageKey(key, mod), levels[line][row]);
        }
    eventController.RaiseEvent<ModsChangedEvent>({key});
}

void WeaponModsManager::UpgradeMode(std::string_view key, int line, int row)
{
    ModLevels levels = GetInstaledModLevels(key);
    ++levels.at(line).at(row);
    SetInstaledModLevels(key, levels);
}

void WeaponModsManager::ResetInstaledMods(std::string_view key)
{
    SetInstaledModLevels(key, CompositionOf(key).GetDefaultLevels());
}

void WeaponModsManager::GetModedVersion(IModable& source, const ModLevels* levelsToInstal)
{
    const ModsComposition* composition = FindComposition(source.GetName());
    if (!composition || composition->lines.empty())
        return;
    const ModLevels& levels = levelsToInstal ? *levelsToInstal : GetInstaledModLevels(source.GetName());
    for (size_t line = 0; line < levels.size(); ++line)
        for (size_t row = 0; row < levels[line].size(); ++row)
            databaseManager->GetInfo<BaseMod>(composition->lines.at(line).rows.at(row))
                .Setup(source, levels[line][row]);
}

// How they look to the player

Sprite* WeaponModsManager::GetModIcon(std::string_view key, int line, int row, int level) const
{
    return ModOf(key, line, row).Icon(level);
}

std::string WeaponModsManager::GetModName(std::string_view key, int line, int row) const
{
    return localizationManager->Translate(ModOf(key, line, row).NameKey());
}

std::string WeaponModsManager::GetModDescription(std::string_view key, int line, int row, int level) const
{
    const BaseMod& mod = ModOf(key, line, row);
    return FillPlaces(localizationManager->Translate(mod.GetDescriptionFormatKey(level)),
                      mod.DescriptionArguments(level));
}
