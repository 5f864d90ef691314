#include "Mission/Vehicle/Car/GetOutFromCarPlayerActor/GetOutFromCarPlayerActor.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Navigation/NavAgent.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Player/ComplexPlayerPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/HumanoidInVehicleIKController.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/VehicleStatus.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

static const ComponentClass<GetOutFromCarPlayerActor> componentClass{"GetOutFromCarPlayerActor", Singleton};

constexpr float GetOutTeleportDotThreshold = 0.7f; // how upright a car must stand for its doors to be used
constexpr float GetOutIKWeightSmoothTime = 1.0f;   // seconds, as the next
constexpr float GetOutOpenDoorTime = 0.5f;

constexpr int getOutHash = AnimatorHash("GetOut");
constexpr int getOutMirrorHash = AnimatorHash("GetOutMirror");
constexpr int jumpOutHash = AnimatorHash("JumpOut");
constexpr int jumpOutMirrorHash = AnimatorHash("JumpOutMirror");

void GetOutFromCarPlayerActor::Describe(Fields& fields)
{
    fields("exitObstacleLayers", exitObstacleLayers)("timeWaitBeforeStanding", timeWaitBeforeStanding);
    fields("timeWaitBeforeRagdoll", timeWaitBeforeRagdoll)("jumpOutSpeedThreshold", jumpOutSpeedThreshold);
    fields("maxSpeedForRagdoll", maxSpeedForRagdoll)("legLenght", legLenght);
}

void GetOutFromCarPlayerActor::Play(const PlayersVehicle& newVehicle, HumanoidInVehicleIKController& controller)
{
    Begin();
    run = {};
    TakeVehicle(newVehicle);
    vehicleIkController = &controller;
    controller.StopIkControl(GetOutIKWeightSmoothTime);
    playerColliders.clear();
    playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>().GetPlayerColliders(playerColliders, true);
    carExitObstacleChecker.SetCarParams(*vehicle.body, Info().vehicleDimensions);
    run.state = State::CheckExitObstacles;
}

void GetOutFromCarPlayerActor::ProcessPlayerAnimatorIK(int layerIndex)
{
    vehicleIkController->ProcessPlayerAnimatorIK(layerIndex);
}

void GetOutFromCarPlayerActor::ProcessFixedUpdate()
{
    if (drive)
        StandOnBrake(drive->Motion().velMag < jumpOutSpeedThreshold);
}

void GetOutFromCarPlayerActor::ProcessUpdate()
{
    DrawShadow();
    TakeSteps(run.state, [this] { TakeStep(); });
}

void GetOutFromCarPlayerActor::TakeStep()
{
    switch (run.state)
    {
    case State::Inactive:
        return;
    case State::CheckExitObstacles:
        return CheckExitObstacles();
    case State::OpenDoor:
        return OpenDoor();
    case State::GetOut:
        return GetOut();
    case State::EndGetOut:
        return EndGetOut();
    case State::EndJumpOut:
        return EndJumpOut();
    case State::Stand:
        return Stand(true);
    case State::Ragdoll:
        return FallDown();
    case State::TimedTransition:
        run.transitionTime -= Time::Delta();
        if (run.transitionTime <= 0.0f)
            run.state = run.nextState;
    }
}

void GetOutFromCarPlayerActor::GoOnAfter(float seconds, State next)
{
    run.transitionTime = seconds;
    run.nextState = next;
    run.state = State::TimedTransition;
}

void GetOutFromCarPlayerActor::CheckExitObstacles()
{
    const bool isUpright = Dot(VehicleRoot().Up(), Vector3::Up) >= GetOutTeleportDotThreshold;
    const bool stands = drive->Motion().groundedWheels > 0;
    const std::optional<int> door = carExitObstacleChecker.ChooseDoor(0);
    if (door && isUpright && (!stands || carExitObstacleChecker.HasGround(*door)))
    {
        run.side = *door;
        run.state = State::OpenDoor;
        return;
    }
    PutPlayerBeside();
    run.state = State::Stand;
}

void GetOutFromCarPlayerActor::OpenDoor()
{
    if (run.side == 1)
        PutPlayer(Seat(0).sitPosition->Position(), Seat(0).sitPosition->Rotation());
    Seat(run.side).Open(true);
    if (!Seat(run.side).IsOpen())
        soundManager->Play("Car/Enter", Seat(run.side).openPosition->Position(), 1.0f);
    GoOnAfter(GetOutOpenDoorTime, State::GetOut);
}

void GetOutFromCarPlayerActor::GetOut()
{
    Animator& animator = playerManager->GetCurrentPlayerPresenter().GetAnimator();
    const bool isMirrored = run.side == 1;
    const bool jumps =
        drive->Motion().velMag > jumpOutSpeedThreshold && (isMirrored || Info().prototype != VehiclePrototype::Tank);
    animator.SetTrigger(jumps ? jumpOutHash : getOutHash);
    animator.SetBool(jumps ? jumpOutMirrorHash : getOutMirrorHash, isMirrored);
    run.transitionTime = Info().TeleportInVehicle() ? 0.0f : timeWaitBeforeStanding;
    run.state = jumps ? State::EndJumpOut : State::EndGetOut;
}

// From the height of the seat down to the ground.
void GetOutFromCarPlayerActor::EndGetOut()
{
    run.transitionTime -= Time::Delta();
    const CarExitObstacleChecker::Door out = carExitObstacleChecker.GetDoor(run.side);
    const float way = timeWaitBeforeStanding > 0.0f ? Clamp01(run.transitionTime / timeWaitBeforeStanding) : 0.0f;
    PutPlayer(OnTheWayToWheel(run.side, out.position, way), out.rotation);
    if (run.transitionTime > 0.0f)
        return;
    run.hasStoodUp = !Info().TeleportInVehicle();
    run.state = State::Stand;
}

void GetOutFromCarPlayerActor::EndJumpOut()
{
    if (!std::exchange(run.hasJumped, true))
    {
        const SceneObject& sit = *Seat(run.side).sitPosition;
        PutPlayer(sit.Position(), sit.Rotation());
        run.transitionTime = timeWaitBeforeRagdoll;
        return;
    }
    run.transitionTime -= Time::Delta();
    if (run.transitionTime < 0.0f)
        run.state = State::Ragdoll;
    else if (carExitObstacleChecker.IsBlocked(run.side))
    {
        Seat(1 - run.side).Open(false);
        PutPlayerBeside();
        run.state = State::Ragdoll;
    }
}

void GetOutFromCarPlayerActor::PutPlayer(const Vector3& position, const Quaternion& rotation)
{
    playerManager->GetPlayerTransform().SetPose(position, rotation);
}

void GetOutFromCarPlayerActor::PutPlayerBeside()
{
    PutPlayer(carExitObstacleChecker.GetFreeAroundExitPoint(), VehicleRoot().Rotation());
}

// The end

void GetOutFromCarPlayerActor::OnStop()
{
    run.state = State::Inactive;
    auto& player = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    player.GetRigidbody()->SetKinematic(false);
    player.GetAnimator().SetRootMotion(true);
    player.GetNavMeshAgent()->SetEnabled(false);
    for (Collider* collider : playerColliders)
        collider->SetEnabled(true);
}

void GetOutFromCarPlayerActor::FreePlayer(bool interpolateCamera)
{
    DetachPlayer();
    playerManager->GetCurrentPlayerPresenter().ResetCameraFollowTarget(interpolateCamera);
    for (VehicleSit& seat : vehicle.body->GetSeats())
        seat.Close(true);
}

void GetOutFromCarPlayerActor::Stand(bool interpolateCamera)
{
    const Vector3 carPosition = VehicleRoot().Position();
    FreePlayer(interpolateCamera);
    ReturnVehicle();
    GoOnAs(*defaultPlayerActor);
    if (run.hasStoodUp)
        BlendFromPose();
    questManager->GetActionReceiver().PlayerGetOutVehicleQuestAction(carPosition);
}

void GetOutFromCarPlayerActor::FallDown()
{
    const Vector3 carPosition = VehicleRoot().Position();
    // The leap knows no slopes: a body that begins to fall inside of one comes out below the ground.
    PutHips(carExitObstacleChecker.GetPlaceBeforeObstacle(GetHips()));
    Vector3 velocity = GetPlayerVelocity();
    if (velocity.Length() > maxSpeedForRagdoll)
        velocity = velocity.Normalised() * maxSpeedForRagdoll;
    FreePlayer(true);
    ReturnVehicle();
    GoOnAs(*ragdollPlayerActor, static_cast<IPlayerActor*>(defaultPlayerActor), velocity);
    questManager->GetActionReceiver().PlayerGetOutVehicleQuestAction(carPosition);
}

void GetOutFromCarPlayerActor::OnQuestRestart()
{
    if (IsStopped() || run.state == State::Stand)
        return;
    PutPlayerBeside();
    Stand(false);
}

// What happens meanwhile

void GetOutFromCarPlayerActor::Hit(const HitParams& hitParams)
{
    if (!IsContainsParentId(hitParams.ownerId))
        return;
    const bool isEnd = vehicle.status->TakeDamage(hitParams.damage);
    ShowDamage();
    if (!isEnd)
        return;
    PutHipsOutside(carExitObstacleChecker, run.side);
    DetachPlayer();
    const std::shared_ptr<VehicleStatus> record = TakeRecord();
    GoOnAs(*ragdollPlayerActor);
    destroyedVehiclesManager->DestroyVehicle(record);
}

void GetOutFromCarPlayerActor::PlayerDie()
{
    PutHipsOutside(carExitObstacleChecker, run.side);
    FreePlayer(true);
    ReturnVehicle();
    GoOnAs(*ragdollPlayerActor);
}
