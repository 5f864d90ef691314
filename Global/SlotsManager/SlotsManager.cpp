#include "Global/SlotsManager/SlotsManager.h"

#include "Common/Ability/AbilityInfo.h"
#include "Common/Clothes/ClothesInfo.h"
#include "Common/Stats/StatSkillInfo.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Log/Log.h"

#include <algorithm>
#include <span>
#include <stdexcept>

static const ComponentClass<SlotsManager> componentClass{"SlotsManager", Singleton};

namespace
{
constexpr const char* EquippedAbilities = "EquippedAbilities";

// Whether both can't be equipped at once.
bool ShareSlot(const IInfo& a, const IInfo& b)
{
    const auto* weapon = dynamic_cast<const WeaponInfo*>(&a);
    const auto* otherWeapon = dynamic_cast<const WeaponInfo*>(&b);
    if (weapon && otherWeapon)
        return weapon->weaponSlot == otherWeapon->weaponSlot;

    const auto* clothes = dynamic_cast<const ClothesInfo*>(&a);
    const auto* otherClothes = dynamic_cast<const ClothesInfo*>(&b);
    return clothes && otherClothes &&
           std::ranges::find_first_of(clothes->occupiedSlots, otherClothes->occupiedSlots) !=
               clothes->occupiedSlots.end();
}
}

void SlotsManager::PostResolved()
{
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
    weaponEventController.SubscribeOnSceneUnload(*loadSceneManager);
    Load<ClothesInfo>(clothes);
    Load<WeaponInfo>(weapons);
    Load<StatSkillInfo>(skills);
    LoadAbilities();
}

// Another version of the game may have stored names that this one doesn't know.
template <class T>
void SlotsManager::Load(Equipment& equipment)
{
    equipment.names = preferenceManager->LoadValue(equipment.key, equipment.names);
    std::erase_if(equipment.names,
                  [&](const std::string& name)
                  {
                      const bool isUnknown = !databaseManager->Find<T>(name);
                      if (isUnknown)
                          Log::Warning("{} names '{}', which the catalogue does not have", equipment.key, name);
                      return isUnknown;
                  });
}

void SlotsManager::LoadAbilities()
{
    constexpr int Count = ActiveAbilitySlotsCount + PassiveAbilitySlotsCount;
    abilities = preferenceManager->LoadValue(EquippedAbilities, std::vector<std::string>(Count));
    abilities.resize(Count);
    for (std::string& name : abilities)
        if (!name.empty() && !databaseManager->Find<AbilityInfo>(name))
        {
            Log::Warning("{} names '{}', which the catalogue does not have", EquippedAbilities, name);
            name.clear();
        }
}

// Equip and take off

void SlotsManager::EquipItem(std::string_view itemId)
{
    const EquipmentType type = Equip(databaseManager->GetInfo<IInfo>(itemId));
    if (type == EquipmentType::None)
        throw std::invalid_argument("Tried to equip unequippable");
    eventController.RaiseEvent<SlotsEquipmentEvent>({type});
}

EquipmentType SlotsManager::Equip(const IInfo& item)
{
    if (IsItemEquipped(item.GetName()))
        return EquipmentType::None;
    if (dynamic_cast<const ClothesInfo*>(&item))
    {
        Put(item, clothes);
        return EquipmentType::Cloth;
    }
    if (dynamic_cast<const WeaponInfo*>(&item))
    {
        Put(item, weapons);
        weaponEventController.RaiseEvent<WeaponEquipmentEvent>({item.GetName()});
        return EquipmentType::Weapon;
    }
    if (dynamic_cast<const StatSkillInfo*>(&item))
    {
        Put(item, skills);
        return EquipmentType::Skill;
    }
    if (const auto* ability = dynamic_cast<const AbilityInfo*>(&item))
    {
        PutInFreeSlot(*ability);
        return EquipmentType::Ability;
    }
    return EquipmentType::None;
}

void SlotsManager::Put(const IInfo& item, Equipment& equipment)
{
    std::erase_if(equipment.names,
                  [&](const std::string& name) { return ShareSlot(item, databaseManager->GetInfo<IInfo>(name)); });
    equipment.names.insert(item.GetName());
    Save(equipment);
}

// Without a free slot the first ability has to go.
void SlotsManager::PutInFreeSlot(const AbilityInfo& ability)
{
    const std::span all(abilities);
    const auto group =
        ability.isActiveAbility ? all.first(ActiveAbilitySlotsCount) : all.last(PassiveAbilitySlotsCount);
    auto place = std::ranges::find(group, "");
    if (place == group.end())
        place = std::shift_left(group.begin(), group.end(), 1);
    *place = ability.GetName();
    preferenceManager->SaveValue(EquippedAbilities, abilities);
}

void SlotsManager::EquipAbilityInSlot(std::string_view abilityID, int slotIndex)
{
    const auto* ability = dynamic_cast<const AbilityInfo*>(&databaseManager->GetInfo<IInfo>(abilityID));
    if (!ability)
        return;
    if (slotIndex < 0 || slotIndex >= static_cast<int>(abilities.size()))
        throw std::out_of_range("There is no ability slot " + std::to_string(slotIndex));
    const auto oldSlot = std::ranges::find(abilities, abilityID);
    const bool isMoved = oldSlot != abilities.end();
    if (isMoved)
        oldSlot->clear();
    abilities[slotIndex] = ability->GetName();
    preferenceManager->SaveValue(EquippedAbilities, abilities);

    // One event for each slot: both find the ability at its new place, so that it isn't taken for a new one.
    if (isMoved)
        eventController.RaiseEvent<SlotsEquipmentEvent>({EquipmentType::Ability});
    eventController.RaiseEvent<SlotsEquipmentEvent>({EquipmentType::Ability});
}

void SlotsManager::UnequipItem(std::string_view itemId)
{
    const EquipmentType type = Unequip(databaseManager->GetInfo<IInfo>(itemId));
    if (type != EquipmentType::None)
        eventController.RaiseEvent<SlotsEquipmentEvent>({type});
}

EquipmentType SlotsManager::Unequip(const IInfo& item)
{
    if (clothes.names.erase(item.GetName()))
    {
        Save(clothes);
        return EquipmentType::Cloth;
    }
    if (weapons.names.erase(item.GetName()))
    {
        Save(weapons);
        return EquipmentType::Weapon;
    }
    const auto ability = std::ranges::find(abilities, item.GetName());
    if (ability == abilities.end())
        return EquipmentType::None;
    ability->clear();
    preferenceManager->SaveValue(EquippedAbilities, abilities);
    return EquipmentType::Ability;
}

// Answers

bool SlotsManager::IsItemEquipped(std::string_view itemID) const
{
    return clothes.names.contains(itemID) || weapons.names.contains(itemID) || skills.names.contains(itemID) ||
           (!itemID.empty() && std::ranges::find(abilities, itemID) != abilities.end());
}

void SlotsManager::GetAllEquippedItems(std::vector<const IInfo*>& items, std::string_view itemIdForPreview) const
{
    const IInfo* preview = itemIdForPreview.empty() ? nullptr : &databaseManager->GetInfo<IInfo>(itemIdForPreview);
    for (const IInfo* info : databaseManager->All())
        if (IsItemEquipped(info->GetName()) && !(preview && ShareSlot(*info, *preview)))
            items.push_back(info);
    if (preview)
        items.push_back(preview);
}

void SlotsManager::GetAllEquippedClothes(std::vector<const ClothesInfo*>& result) const
{
    for (const ClothesInfo* info : databaseManager->GetAllInfoByType<ClothesInfo>())
        if (clothes.names.contains(info->GetName()))
            result.push_back(info);
}

const ClothesInfo* SlotsManager::GetClothInSlot(ClothesSlot slot) const
{
    for (const std::string& name : clothes.names)
    {
        const auto& info = databaseManager->GetInfo<ClothesInfo>(name);
        if (std::ranges::find(info.occupiedSlots, slot) != info.occupiedSlots.end())
            return &info;
    }
    return nullptr;
}

void SlotsManager::GetAllEqippedAbilities(std::vector<EquippedAbility>& result) const
{
    for (int slot = 0; slot < static_cast<int>(abilities.size()); ++slot)
        if (!abilities[slot].empty())
            result.push_back({&databaseManager->GetInfo<AbilityInfo>(abilities[slot]), slot});
}

// Events

void SlotsManager::AddListener(int event, const Delegate<const SlotsEquipmentEventParametrs&>& action,
                               EventContextType context)
{
    eventController.AddListener(event, action, context);
}

void SlotsManager::RemoveListener(int event, const Delegate<const SlotsEquipmentEventParametrs&>& action,
                                  EventContextType context)
{
    eventController.RemoveListener(event, action, context);
}

void SlotsManager::AddListener(int event, const Delegate<const WeaponEquipmentEventParametrs&>& action,
                               EventContextType context)
{
    weaponEventController.AddListener(event, action, context);
}

void SlotsManager::RemoveListener(int event, const Delegate<const WeaponEquipmentEventParametrs&>& action,
                                  EventContextType context)
{
    weaponEventController.RemoveListener(event, action, context);
}
