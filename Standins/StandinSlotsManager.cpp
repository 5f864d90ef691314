/*
 * Keeps the ids of equipped items in a set and answers from it whether one is equipped. Slots,
 * clothes and abilities aren't tracked: their lists are left untouched and a slot lookup gives
 * null. Listeners are dropped, so equipping happens without any event.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Global/SlotsManager/ISlotsManager.h"

#include <set>

// Remembers names until the game ends.
class StandinSlotsManager final : public Component, public ISlotsManager
{
public:
    void AddListener(int, const Delegate<const SlotsEquipmentEventParametrs&>&, EventContextType) override {}
    void RemoveListener(int, const Delegate<const SlotsEquipmentEventParametrs&>&, EventContextType) override {}
    void AddListener(int, const Delegate<const WeaponEquipmentEventParametrs&>&, EventContextType) override {}
    void RemoveListener(int, const Delegate<const WeaponEquipmentEventParametrs&>&, EventContextType) override {}

    // Equipping the same id twice keeps one entry, so a single UnequipItem takes it off again.
    void EquipItem(std::string_view itemId) override { equipped.emplace(itemId); }
    void EquipAbilityInSlot(std::string_view, int) override {}
    // The erase by key takes a std::string, hence the copy. An id that isn't there is ignored.
    void UnequipItem(std::string_view itemId) override { equipped.erase(std::string(itemId)); }
    bool IsItemEquipped(std::string_view itemID) const override { return equipped.contains(itemID); }
    void GetAllEquippedItems(std::vector<const IInfo*>&, std::string_view) const override {}
    void GetAllEquippedClothes(std::vector<const ClothesInfo*>&) const override {}
    const ClothesInfo* GetClothInSlot(ClothesSlot) const override { return nullptr; }
    void GetAllEqippedAbilities(std::map<const AbilityInfo*, int>&) const override {}

private:
    // std::less<> lets contains compare a string_view directly, without building a string for each
    // question.
    std::set<std::string, std::less<>> equipped;
};
static const ComponentClass<StandinSlotsManager> componentClass{"StandinSlotsManager", Singleton};
