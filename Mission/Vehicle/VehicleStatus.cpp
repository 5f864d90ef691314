#include "Mission/Vehicle/VehicleStatus.h"

#include "Engine/Physics/Rigidbody.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Vehicle/VehicleInfo.h"

static void SaveGuns(std::span<const Ref<Turret>> guns, std::vector<Turret::TurretPosition>& positions)
{
    if (guns.empty())
        return;
    positions.resize(guns.size());
    for (size_t i = 0; i < guns.size(); ++i)
        positions[i] = guns[i]->CurrentPosition();
}

static void RestoreGuns(std::span<const Ref<Turret>> guns, const std::vector<Turret::TurretPosition>& positions)
{
    for (size_t i = 0; i < std::min(guns.size(), positions.size()); ++i)
        guns[i]->SetCurrentPosition(positions[i]);
}

void VehicleStatus::SaveData(const IVehiclePresenter& view)
{
    lastWorldPosition = view.GetPosition();
    lastWorldRotation = view.GetRotation();

    doorsRotation = {};
    doorStates = {};
    const std::span<VehicleSit> seats = view.GetSeats();
    for (size_t i = 0; i < std::min(seats.size(), doorStates.size()); ++i)
    {
        doorsRotation[i] = seats[i].GetCurrentAnimationProgress();
        doorStates[i] = seats[i].GetCurrentDoorState();
    }

    if (const auto* physical = dynamic_cast<const IRigidBody*>(&view))
    {
        lastVelocity = physical->GetRigidBody().Velocity();
        lastAngularVelocity = physical->GetRigidBody().AngularVelocity();
    }

    SaveGuns(view.GetMainGuns(), mainGunsPositions);
    SaveGuns(view.GetSecondGuns(), secondGunsPositions);
    gunsWasSaved = true;
}

void VehicleStatus::SetUpView(BinderoContext& context, IVehiclePresenter& view, const SceneObject& model) const
{
    view.Setup(context, model, currentVehiclePalette, info->mass, vehicleID, freezeAmount);
    RestoreData(view);
}

void VehicleStatus::RestoreData(IVehiclePresenter& view) const
{
    view.SetPosition(lastWorldPosition);
    view.SetRotation(lastWorldRotation.Normalised());

    const std::span<VehicleSit> seats = view.GetSeats();
    for (size_t i = 0; i < std::min(seats.size(), doorStates.size()); ++i)
    {
        seats[i].SetCurrentAnimationProgress(doorsRotation[i]);
        seats[i].SetCurrentDoorState(doorStates[i]);
    }

    if (const auto* physical = dynamic_cast<const IRigidBody*>(&view))
    {
        physical->GetRigidBody().SetVelocity(lastVelocity);
        physical->GetRigidBody().SetAngularVelocity(lastAngularVelocity);
    }

    if (!gunsWasSaved)
        return;
    RestoreGuns(view.GetMainGuns(), mainGunsPositions);
    RestoreGuns(view.GetSecondGuns(), secondGunsPositions);
}

bool VehicleStatus::TakeDamage(float damage)
{
    return Wear(info->invulnerable ? 0.0f : damage);
}

bool VehicleStatus::CanBear(float damage) const
{
    return info->invulnerable || currentHealth > damage;
}

bool VehicleStatus::Wear(float damage)
{
    currentHealth -= damage;
    return currentHealth <= 0.0f && !isDead;
}

bool VehicleStatus::HasLivingDriver() const
{
    return !npcStatus.empty() && npcStatus.front() && !npcStatus.front()->isDead;
}

int VehicleStatus::MinWheelsToDrive() const
{
    switch (info->prototype)
    {
    case VehiclePrototype::Car:
    case VehiclePrototype::Tank:
        return 3;
    case VehiclePrototype::Moto:
    case VehiclePrototype::Bicycle:
        return 2;
    default:
        return 0;
    }
}
