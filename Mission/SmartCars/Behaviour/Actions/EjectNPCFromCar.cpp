#include "Bindero/Core/BinderoContext.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/SmartCars/Behaviour/CarAction.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/VehicleAnimatorNames.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

namespace
{
constexpr int MirrorHash = AnimatorHash(VehicleAnimatorNames::NpcMirrorAnimationStateName);
constexpr int EjectExitHash = AnimatorHash(VehicleAnimatorNames::NpcExitAnimationStateName);
constexpr int JumpOutHash = AnimatorHash(VehicleAnimatorNames::PlayerJumpOutAnimationStateName);

// Lets the living get out at their doors, or throws them out of a car that is fast, lies on its side or hangs in the
// air. Takes a few frames, and those who froze to their seats stay.
class EjectNPCFromCar final : public CarAction
{
public:
    void DoAction(BinderoContext& context, CarBehaviourController& controller) const override
    {
        CarContainer& car = controller.Car();
        if (car.crew.SeatCount() == 0 || car.status->FreezeAmount() > 0.0f)
            return;
        if (car.ejectType == NpcEjectFromCarType::None)
            car.ejectType = ChooseType(car);
        if (car.ejectProgress < 0.0f)
        {
            ForEachLiving(car, [&](int seat) { BeginToLeave(car, seat); });
            car.ejectProgress = 0.0f;
        }
        const float duration = car.ejectType == NpcEjectFromCarType::GoOut ? 2.0f : 0.8f; // seconds
        if (car.ejectProgress < duration)
        {
            car.ejectProgress += Time::Delta();
            if (car.ejectType == NpcEjectFromCarType::GoOut)
                ForEachLiving(car, [&](int seat) { StepOut(car, seat); });
            return;
        }
        ForEachLiving(car, [&](int seat) { Leave(context, car, seat); });
        car.ejectType = NpcEjectFromCarType::None;
    }

private:
    static NpcEjectFromCarType ChooseType(const CarContainer& car)
    {
        constexpr float jumpOutSpeed = 10.0f; // metres a second
        constexpr float jumpOutUpDot = 0.7f;
        const bool isThrownOut = car.status->aerostatController || car.status->isTelekinesisActive ||
                                 car.vehicleParent->Motion().velMag > jumpOutSpeed ||
                                 car.presenter->GetRotation().Up().y < jumpOutUpDot;
        return isThrownOut ? NpcEjectFromCarType::JumpOut : NpcEjectFromCarType::GoOut;
    }

    template <class Action>
    static void ForEachLiving(const CarContainer& car, Action action)
    {
        const auto& people = car.status->npcStatus;
        for (int seat = 0; seat < car.crew.SeatCount(); ++seat)
            if (car.crew.At(seat) && people[seat] && !people[seat]->isDead)
                action(seat);
    }

    static void BeginToLeave(const CarContainer& car, int seat)
    {
        Animator& animator = car.crew.At(seat)->GetAnimator();
        animator.SetBool(MirrorHash, seat != 0);
        animator.SetTrigger(car.ejectType == NpcEjectFromCarType::GoOut ? EjectExitHash : JumpOutHash);
        car.presenter->GetSeats()[seat].Open(true);
    }

    // The clip leads from the seat to the door, as seen from there. Only the height of the seat is the car's own.
    static void StepOut(const CarContainer& car, int seat)
    {
        constexpr float duration = 0.9f;   // seconds
        constexpr float seatOfClip = 0.5f; // metres above the feet
        const VehicleSit& sit = car.presenter->GetSeats()[seat];
        const SceneObject& door = *sit.openPosition;
        const float way = 1.0f - Clamp01(car.ejectProgress / duration);
        car.crew.At(seat)->Object().SetPose(
            sit.OnTheWay(door.Position(), car.presenter->GetRotation().Up(), seatOfClip, way), door.Rotation());
    }

    static void Leave(BinderoContext& context, CarContainer& car, int seat)
    {
        constexpr float ragdollKickForce = 15.0f;
        auto& npcManager = context.GetBean<INPCManager>();
        const VehicleSit& sit = car.presenter->GetSeats()[seat];
        const int id = car.status->npcStatus[seat]->npcID;
        const bool isThrownOut = car.ejectType == NpcEjectFromCarType::JumpOut;
        if (!isThrownOut)
            car.crew.At(seat)->Object().SetPose(sit.openPosition->Position(), sit.openPosition->Rotation());
        car.crew.Leave(seat, *car.status, npcManager, context.GetBean<IPoolManager>(), false);
        car.status->npcStatus[seat] = nullptr;
        if (isThrownOut)
            npcManager.DropNPCToRagdoll(id, (sit.openPosition->Position() - sit.sitPosition->Position()) *
                                                ragdollKickForce);
    }
};
const AssetClass<EjectNPCFromCar> assetClass{"EjectNPCFromCar"};
}
