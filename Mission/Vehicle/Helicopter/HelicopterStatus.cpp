#include "Mission/Vehicle/Helicopter/HelicopterStatus.h"

#include "Mission/Vehicle/Helicopter/IHelicopterPresenter.h"
#include "Mission/VehicleControl/Flight/HelicopterVehicleParent.h"

static void SaveBlades(std::span<const Ref<SceneObject>> blades, std::vector<Quaternion>& angles)
{
    angles.clear();
    for (const Ref<SceneObject>& blade : blades)
        angles.push_back(blade->LocalRotation());
}

static void RestoreBlades(std::span<const Ref<SceneObject>> blades, const std::vector<Quaternion>& angles)
{
    for (size_t i = 0; i < blades.size(); ++i)
        blades[i]->SetLocalRotation(i < angles.size() ? angles[i] : Quaternion::Identity);
}

void HelicopterStatus::SaveData(const IVehiclePresenter& view)
{
    VehicleStatus::SaveData(view);
    const auto* helicopter = dynamic_cast<const IHelicopterPresenter*>(&view);
    if (!helicopter)
        return;
    SaveBlades(helicopter->GetSmallBlades(), smallBladeAngle);
    SaveBlades(helicopter->GetBigBlades(), bigBladeAngle);
    engineForce = helicopter->GetHelicopterVehicle()->engineForce;
}

void HelicopterStatus::RestoreData(IVehiclePresenter& view) const
{
    VehicleStatus::RestoreData(view);
    const auto* helicopter = dynamic_cast<const IHelicopterPresenter*>(&view);
    if (!helicopter)
        return;
    RestoreBlades(helicopter->GetSmallBlades(), smallBladeAngle);
    RestoreBlades(helicopter->GetBigBlades(), bigBladeAngle);
    helicopter->GetHelicopterVehicle()->engineForce = engineForce;
}
