/*
 * Takes weapons, aims and shots without acting on them, and reports that the player is not
 * shooting. Listeners aren't stored, so none is ever told of an event.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"

// Never shoots.
class StandinPlayerShootManager final : public Component, public IPlayerShootManager
{
public:
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}
    bool IsShooting() const override { return false; }
    void SetBoundAngels(float, float) override {}
    void SetBoundVolume(const Bounds&) override {}
    void ResetBoundVolume() override {}
    void SetAimShoot(bool) override {}
    void EquipSlotWeapon(const IWeapon*, const std::vector<SceneObject*>&, int) override {}
    void UnequipAllVehicleSlotWeapon() override {}
    void Shoot(WeaponStuff&) override {}
    // The result is made from empty braces, whatever the position, direction and flag, and no ray
    // is cast.
    ShotResult MakePreshot(const Vector3&, const Vector3&, bool) override { return {}; }
};
static const ComponentClass<StandinPlayerShootManager> componentClass{"PlayerShootManager", Singleton};
