#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/Clothes/ClothesSlot.h"
#include "Common/EventController/IEventController.h"
#include "Engine/Data/NamedEnum.h"

#include <string>
#include <string_view>
#include <vector>

class AbilityInfo;
class ClothesInfo;
class IInfo;

NAMED_ENUM(EquipmentType, None = 0, Cloth = 1, Weapon = 2, Skill = 3, Ability = 4)

// After each change of what is equipped.
class SlotsEquipmentEvent : public BaseEvent
{
};

struct SlotsEquipmentEventParametrs
{
    EquipmentType equipmentType = EquipmentType::None;
};

// When a weapon is equipped, before the event above.
class WeaponEquipmentEvent : public BaseEvent
{
};

struct WeaponEquipmentEventParametrs
{
    std::string weaponName;
};

struct EquippedAbility
{
    const AbilityInfo* info;
    int slot;
};

// What the player has equipped: clothes, weapons, skills and abilities, by their catalogue names.
class ISlotsManager : public virtual IBean,
                      public IEventController<SlotsEquipmentEvent, SlotsEquipmentEventParametrs>,
                      public IEventController<WeaponEquipmentEvent, WeaponEquipmentEventParametrs>
{
public:
    using IEventController<SlotsEquipmentEvent, SlotsEquipmentEventParametrs>::AddListener;
    using IEventController<SlotsEquipmentEvent, SlotsEquipmentEventParametrs>::RemoveListener;
    using IEventController<WeaponEquipmentEvent, WeaponEquipmentEventParametrs>::AddListener;
    using IEventController<WeaponEquipmentEvent, WeaponEquipmentEventParametrs>::RemoveListener;

    // Takes off what was in its place. Fails with "Tried to equip unequippable", also when it is equipped already.
    virtual void EquipItem(std::string_view itemId) = 0;

    // Slots 0 to 2 are for active abilities, 3 to 5 for passive ones. Does nothing for what is no ability.
    virtual void EquipAbilityInSlot(std::string_view abilityID, int slotIndex) = 0;

    // Skills stay.
    virtual void UnequipItem(std::string_view itemId) = 0;
    virtual bool IsItemEquipped(std::string_view itemID) const = 0;

    // These add to what the caller passes, in the order of the catalogue. With a preview: as if that item were
    // equipped; it comes last.
    virtual void GetAllEquippedItems(std::vector<const IInfo*>& items,
                                     std::string_view itemIdForPreview = {}) const = 0;
    virtual void GetAllEquippedClothes(std::vector<const ClothesInfo*>& clothes) const = 0;

    // None when the slot is free.
    virtual const ClothesInfo* GetClothInSlot(ClothesSlot slot) const = 0;

    // In the order of their slots.
    virtual void GetAllEqippedAbilities(std::vector<EquippedAbility>& abilities) const = 0;
};
