#include "Mission/Vehicle/VehicleCrew.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Time/Time.h"
#include "Mission/Common/ModelHelper.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Vehicle/VehicleAnimatorNames.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/Vehicle/VehicleSit.h"
#include "Mission/Vehicle/VehicleStatus.h"

void VehicleCrew::Seat(BinderoContext& context, const SceneObject& presenterTemplate, const VehicleStatus& status,
                       IVehiclePresenter& newVehicle)
{
    auto& poolManager = context.GetBean<IPoolManager>();
    vehicle = &newVehicle;
    const std::span<VehicleSit> places = newVehicle.GetSeats();
    seats.assign(std::min(status.npcStatus.size(), places.size()), {});
    for (int i = 0; i < SeatCount(); ++i)
    {
        if (!status.npcStatus[i])
            continue;
        const NPCStatus& person = *status.npcStatus[i];
        const NPCInfo& info = *person.npcInfo;
        const SceneObject* special = person.isDead ? info.GetSpecialModel(person.lastHit.damageType) : nullptr;
        const SceneObject& place = *places[i].sitPosition;
        SceneObject& model =
            poolManager.GetFromPool(special ? *special : *info.modelPrefab, place.Position(), place.Rotation());

        auto& presenter = poolManager.GetFromPool<TransportNPCPresenter>(presenterTemplate);
        presenter.Setup(context, model, info.animatorAvatar, person.npcID, person.FreezeAmount());
        presenter.Object().SetParent(&newVehicle.GetRootGameObject());
        if (const AnimatorController* controller = status.info->GetInCarNPCAnimator(info.GetName()))
            presenter.SetAnimatorController(*controller);
        presenter.GetAnimator().SetFloat(AnimatorHash(VehicleAnimatorNames::NpcSitAnimationStateName),
                                         i == 0 ? 1.0f : 0.0f);
        if (person.isDead)
            presenter.SetDeadStateInstant();
        model.SetActive(!status.info->hidePlayerModelInVehicle);
        places[i].ToggleDamageCollider(true);
        seats[i] = {places[i].sitPositionEnum, &presenter};
    }
}

void VehicleCrew::MoveTo(IVehiclePresenter& newVehicle)
{
    vehicle = &newVehicle;
    for (int i = 0; i < SeatCount(); ++i)
    {
        TransportNPCPresenter* presenter = At(i);
        if (!presenter)
            continue;
        VehicleSit& place = newVehicle.GetSeats()[i];
        presenter->Object().SetParent(&newVehicle.GetRootGameObject());
        presenter->Object().SetPose(place.sitPosition->Position(), place.sitPosition->Rotation());
        place.ToggleDamageCollider(true);
    }
}

TransportNPCPresenter* VehicleCrew::At(int seat) const
{
    return seat < SeatCount() ? seats[seat].transportNpcPresenter.Get() : nullptr;
}

bool VehicleCrew::IsEmpty() const
{
    return std::ranges::none_of(seats, [](const SitNPC& seat) { return seat.transportNpcPresenter.Get(); });
}

int VehicleCrew::SeatOf(int npcId) const
{
    for (int i = 0; i < SeatCount(); ++i)
        if (const TransportNPCPresenter* presenter = At(i); presenter && presenter->ID() == npcId)
            return i;
    return -1;
}

SceneObject& VehicleCrew::TakeModel(int seat, IPoolManager& poolManager)
{
    TransportNPCPresenter& presenter = *At(seat);
    SceneObject& model = *presenter.GetModel();
    presenter.GetModelHelper()->SaveBonesCache();
    model.SetParent(nullptr);
    model.SetActive(true);
    presenter.DeInit();
    presenter.Object().SetParent(nullptr);
    poolManager.ReturnToPool(&presenter);
    seats[seat] = {};
    vehicle->GetSeats()[seat].ToggleDamageCollider(false);
    return model;
}

void VehicleCrew::ReturnToPool(IPoolManager& poolManager)
{
    for (int i = 0; i < SeatCount(); ++i)
        if (At(i))
            poolManager.ReturnToPool(&TakeModel(i, poolManager));
    seats.clear();
}

void VehicleCrew::Leave(int seat, VehicleStatus& status, INPCManager& npcManager, IPoolManager& poolManager, bool falls)
{
    const std::shared_ptr<NPCStatus> person = status.npcStatus[seat];
    npcManager.TakeControllAboveNPC(TakeModel(seat, poolManager), person);
    if (!falls)
        return;
    person->npcDieTime = Time::Now();
    npcManager.DropNPCToRagdoll(person->npcID, {});
}

void VehicleCrew::AllFallOut(VehicleStatus& status, INPCManager& npcManager, IPoolManager& poolManager)
{
    for (int i = 0; i < SeatCount(); ++i)
        if (At(i))
            Leave(i, status, npcManager, poolManager, true);
    seats.clear();
    status.npcStatus.clear();
}
