#include "Mission/Vehicle/Weapon/Turret.h"

// A gun that is fixed to its vehicle.
class SimpleTurret final : public Turret
{
public:
    void SetupTurret(Rigidbody*) override {}
    void AimProcess(const Vector3&, float) override {}
};

static const ComponentClass<SimpleTurret> componentClass{"SimpleTurret"};
