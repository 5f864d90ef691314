#include "Bindero/Core/Inject.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Interface/WidgetEvent.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActorWithVehicle.h"
#include "Mission/Inventory/IInventoryManager.h"

#include <algorithm>

// Tells when the player gets into a vehicle and out of it, and hides the weapon in hand while it is of no use there.
class PlayerVehicleDisplay final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<ICurrentActorProcessor, IInventoryManager>;

    void PostResolved() override
    {
        currentActorProcessor->AddListener<PlayerActorChangeEvent>(this, &PlayerVehicleDisplay::OnActor);
        inventoryManager->AddListener<ChangeCurrentWeaponEvent>(this, &PlayerVehicleDisplay::OnWeapon);
        OnActor({});
    }
    void Describe(Fields& fields) override { fields("onVehicle", onVehicle)("weapon", weapon); }

    // Guns of a vehicle take the place of those in hand without an event.
    void Frame() override { weapon->SetActive(!isInVehicle || (canShoot && inventoryManager->CanChangeWeapon())); }

private:
    void OnActor(const PlayerActorEventParametrs&)
    {
        isInVehicle = currentActorProcessor->IsCurrentActorHasVehicle();
        onVehicle.Raise(isInVehicle);
        OnWeapon({});
    }

    void OnWeapon(const InventoryEventParametrs&)
    {
        const IPlayerActorWithVehicle* actor = currentActorProcessor->GetCurrentActorWithVehicle();
        canShoot = actor && actor->CanUseOwnWeapons() &&
                   std::ranges::any_of(inventoryManager->GetEquippedWeapons(), &WeaponInfo::canShootFromCar);
    }

    // Set by designers
    WidgetEvent<bool> onVehicle;
    Ref<SceneObject> weapon;

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IInventoryManager> inventoryManager;

    bool isInVehicle = false;
    bool canShoot = false; // with one of the player's own weapons, from a vehicle
};
static const ComponentClass<PlayerVehicleDisplay> componentClass{"PlayerVehicleDisplay"};
