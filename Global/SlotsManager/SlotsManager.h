#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/EventController/EventController.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/SlotsManager/ISlotsManager.h"

#include <set>

class SlotsManager final : public Component, public ISlotsManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<IDatabaseManager, IPreferenceManager, ILoadSceneManager>;

    static constexpr int ActiveAbilitySlotsCount = 3;
    static constexpr int PassiveAbilitySlotsCount = 3;

    void EquipItem(std::string_view itemId) override;
    void EquipAbilityInSlot(std::string_view abilityID, int slotIndex) override;
    void UnequipItem(std::string_view itemId) override;
    bool IsItemEquipped(std::string_view itemID) const override;

    void GetAllEquippedItems(std::vector<const IInfo*>& items, std::string_view itemIdForPreview) const override;
    void GetAllEquippedClothes(std::vector<const ClothesInfo*>& clothes) const override;
    const ClothesInfo* GetClothInSlot(ClothesSlot slot) const override;
    void GetAllEqippedAbilities(std::vector<EquippedAbility>& abilities) const override;

    void AddListener(int event, const Delegate<const SlotsEquipmentEventParametrs&>& action,
                     EventContextType context) override;
    void RemoveListener(int event, const Delegate<const SlotsEquipmentEventParametrs&>& action,
                        EventContextType context) override;
    void AddListener(int event, const Delegate<const WeaponEquipmentEventParametrs&>& action,
                     EventContextType context) override;
    void RemoveListener(int event, const Delegate<const WeaponEquipmentEventParametrs&>& action,
                        EventContextType context) override;

    void PostResolved() override;

private:
    // Names of catalogue entries of one kind, and where they are stored.
    struct Equipment
    {
        const char* key;
        std::set<std::string, std::less<>> names;
    };

    template <class T>
    void Load(Equipment& equipment);
    void LoadAbilities();
    void Save(const Equipment& equipment) { preferenceManager->SaveValue(equipment.key, equipment.names); }

    // The kind of what was equipped or taken off; None when it can't be.
    EquipmentType Equip(const IInfo& item);
    EquipmentType Unequip(const IInfo& item);

    // Takes off what is in the item's place.
    void Put(const IInfo& item, Equipment& equipment);
    void PutInFreeSlot(const AbilityInfo& ability);

    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ILoadSceneManager> loadSceneManager;

    Equipment clothes{"EquippedClothes", {}};
    Equipment weapons{"EquippedWeapons", {}};
    Equipment skills{"EquippedSkills", {}};
    std::vector<std::string> abilities; // by slot, the active ones first; empty for a free slot

    EventController<SlotsEquipmentEvent, SlotsEquipmentEventParametrs> eventController;
    EventController<WeaponEquipmentEvent, WeaponEquipmentEventParametrs> weaponEventController;
};
