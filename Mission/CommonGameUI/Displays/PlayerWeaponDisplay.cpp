#include "Bindero/Core/Inject.h"
#include "Common/Weapon/IWeapon.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Inventory/IInventoryManager.h"

#include <fmt/format.h>

// The weapon in hand, with the rounds in its clip and those carried besides.
class PlayerWeaponDisplay final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<IInventoryManager>;

    void PostResolved() override
    {
        Refresh(inventoryManager->GetCurrentWeapon());
        inventoryManager->AddListener<ChangeCurrentWeaponEvent>(this, &PlayerWeaponDisplay::OnWeapon);
        inventoryManager->AddListener<ChangeAmmoCountEvent>(this, &PlayerWeaponDisplay::OnAmmo);
    }
    void Describe(Fields& fields) override
    {
        fields("weaponImage", weaponImage)("ammoText", ammoText)("additionalAmmoObjects", additionalAmmoObjects);
        fields.Operation("Reload", &PlayerWeaponDisplay::Reload);
    }

private:
    void Reload() { inventoryManager->StartReloading(); }
    void OnWeapon(const InventoryEventParametrs& parametrs) { Refresh(parametrs.weaponParametrs.newCurrentWeapon); }
    void OnAmmo(const InventoryEventParametrs& parametrs)
    {
        SetAmmoCountText(parametrs.ammoParametrs.currentAmmoCount, parametrs.ammoParametrs.totalAmmoCount);
    }

    void Refresh(const IWeapon* weapon)
    {
        if (!weapon)
            return;
        weaponImage->SetSprite(weapon->weaponIcon);
        weaponImage->SetEnabled(weapon->weaponIcon != nullptr);
        if (!ammoText)
            return;
        const bool needsAmmo = weapon->weaponType != WeaponType::Melee;
        ToggleAmmoText(needsAmmo);
        if (needsAmmo)
            SetAmmoCountText(inventoryManager->GetLoadedAmmo(), inventoryManager->GetTotalAmmo());
    }

    void ToggleAmmoText(bool show)
    {
        ammoText->Object().SetActive(show);
        for (const Ref<SceneObject>& object : additionalAmmoObjects)
            object->SetActive(show);
    }

    void SetAmmoCountText(int current, int total)
    {
        if (ammoText)
            ammoText->SetText(fmt::format("{}/{}", current, total));
    }

    // Set by designers
    Ref<SpriteImage> weaponImage;
    Ref<Text> ammoText;                                  // may be none
    std::vector<Ref<SceneObject>> additionalAmmoObjects; // seen together with the text

    Inject<IInventoryManager> inventoryManager;
};
static const ComponentClass<PlayerWeaponDisplay> componentClass{"PlayerWeaponDisplay"};
