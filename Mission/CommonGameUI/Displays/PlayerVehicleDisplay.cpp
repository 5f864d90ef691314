#include "Bindero/Core/Inject.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Interface/WidgetEvent.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Inventory/IInventoryManager.h"

#include <algorithm>

// Tells when the player gets into a vehicle and out of it, and hides the weapon while nothing can be shot from there.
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

private:
    void OnActor(const PlayerActorEventParametrs&)
    {
        onVehicle.Raise(currentActorProcessor->IsCurrentActorHasVehicle());
        ShowWeapon();
    }

    void OnWeapon(const InventoryEventParametrs&) { ShowWeapon(); }

    void ShowWeapon() { weapon->SetActive(!currentActorProcessor->IsCurrentActorHasVehicle() || CanShoot()); }

    bool CanShoot() const
    {
        const IWeapon* inHand = inventoryManager->GetCurrentWeapon();
        return (inHand && inHand->canShootFromCar) ||
               std::ranges::any_of(inventoryManager->GetEquippedWeapons(), &WeaponInfo::canShootFromCar);
    }

    // Set by designers
    WidgetEvent<bool> onVehicle;
    Ref<SceneObject> weapon;

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IInventoryManager> inventoryManager;
};
static const ComponentClass<PlayerVehicleDisplay> componentClass{"PlayerVehicleDisplay"};
