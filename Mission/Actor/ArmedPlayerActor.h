#pragma once

#include "Mission/Actor/DefaultActor/DefaultPlayerActorIKController.h"
#include "Mission/Actor/PlayerActor.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"

#include <limits>
#include <optional>

class ICameraManager;
class IFakeShadowManager;

// A mode in which the player holds a weapon, aims and shoots. Its Play calls TakeWeapon when the body is there.
class ArmedPlayerActor : public PlayerActor
{
public:
    ~ArmedPlayerActor() override;

    bool IsCanShoot() const override { return true; }
    void ProcessPlayerAnimatorIK(int layerIndex) override;

    Inject<BinderoContext> context;
    Inject<IInventoryManager> inventoryManager;
    Inject<IPlayerShootManager> playerShootManager;
    Inject<ICameraManager> cameraManager;
    Inject<IFakeShadowManager> fakeShadowManager;

protected:
    ArmedPlayerActor();

    // Holds the weapon in hand, and from now on whatever is taken in its place. A sideLimit, in degrees, keeps the
    // weapon nearer to where the body looks.
    void TakeWeapon(std::optional<int> sideLimit = {});

    // Overridden by those who do more with it.
    virtual void ApplyWeapon(const IWeapon& weapon);
    bool HasRangeWeapon() const { return hasRangeWeapon; }

    // With the weapon in hand. Who puts it away otherwise shows it for that long, even after a short tap.
    bool HasJustShot() const;

    // Each frame: the arms follow the view, or hang.
    void UpdateWeaponAim(bool isAiming);

    // Each frame: the dark patch on the ground below the body.
    void DrawShadow();

    // Tells the camera how much room the body takes.
    void FrameBody();

    void OnStop() override;

private:
    void OnWeaponChanged(const InventoryEventParametrs& parametrs);
    void OnShot(const PlayerShootEventParametrs& parametrs);
    void OnReloadStarted(const InventoryEventParametrs&);
    void OnReloadEnded(const InventoryEventParametrs&);

    std::optional<DefaultPlayerActorIKController> ikController; // since the first run
    std::optional<int> yLimit;
    bool hasRangeWeapon = false;
    static constexpr double Never = std::numeric_limits<double>::lowest();
    double lastShotTime = Never; // game time, of the weapon in hand
};
