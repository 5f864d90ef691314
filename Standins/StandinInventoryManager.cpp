/*
 * Gives the player an inventory that holds the fist and nothing else. PostResolved looks the fist
 * up in the database and builds the one weapon from it, and the getters then hand out these two
 * objects. Switching, equipping, reloading and ammunition calls change nothing, so the answers
 * stay constant after that point.
 */
#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/MeleeWeaponInfo.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Inventory/MeleeResultingWeapon.h"

#include <optional>

// Nothing but bare hands.
class StandinInventoryManager final : public Component, public IInventoryManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<IDatabaseManager>;

    // Reads the database, which is why IDatabaseManager is named in PostResolveDependency. The
    // getters give their real answers only after this has run.
    void PostResolved() override
    {
        fist = &databaseManager->GetInfo<FistWeaponInfo>("Weapon/Melee/Fist");
        // Built in place here rather than in a constructor, because the info it needs is not known
        // earlier.
        weapon.emplace(*fist);
    }
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}
    bool IsAvailableToShoot() override { return false; }
    // Null until PostResolved. Afterwards it points into this component, so the pointer must not
    // outlive it.
    const IWeapon* GetCurrentWeapon() const override { return weapon ? &*weapon : nullptr; }
    const WeaponInfo* GetCurrentWeaponInfo() const override { return fist; }
    void DecreaseAmmo() override {}
    bool CanChangeWeapon() const override { return false; }
    bool WeaponIsReloading() const override { return false; }
    void ReplaceWeapon(int) override {}
    void SwitchWeapon(bool) override {}
    int GetTotalAmmo() const override { return 0; }
    int GetLoadedAmmo() const override { return 0; }
    std::vector<const WeaponInfo*> GetEquippedWeapons() const override { return {fist}; }
    const WeaponInfo* GetEquippedWeapon() const override { return fist; }
    // False tells the caller there is no ammunition record; the output argument is left untouched.
    bool GetWeaponAmmo(int, PlayerWeaponAmmo&) const override { return false; }
    void UnequipQuestWeapon() override {}
    void EquipQuestWeapon(std::string_view) override {}
    void EquipVehicleWeapon(std::string_view, const std::vector<SceneObject*>&, int) override {}
    void UnequipVehicleWeapon() override {}
    void ToggleInfinityAmmo(bool) override {}
    void UseExtraUsable(std::string_view) override {}
    void StartReloading() override {}
    void SetInfinityAmmo(bool) override {}

private:
    Inject<IDatabaseManager> databaseManager;

    // Points at the info the database returned by reference; it is not owned here.
    const FistWeaponInfo* fist = nullptr;
    std::optional<MeleeResultingWeapon> weapon;
};
static const ComponentClass<StandinInventoryManager> componentClass{"InventoryManager", Singleton};
