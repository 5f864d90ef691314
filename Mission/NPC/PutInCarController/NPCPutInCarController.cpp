#include "Mission/NPC/PutInCarController/NPCPutInCarController.h"

#include "Bindero/Core/BinderoContext.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/NPCController.h"
#include "Mission/NPC/SmartNPCPresenter.h"
#include "Mission/TrafficManager/ITrafficManager.h"

namespace
{
constexpr float BoardingOpenDoorTime = 1.0f; // seconds, as the next
constexpr float EnterTime = 1.1f;
constexpr int Driver = 0;
constexpr int FirstPassenger = 1;

constexpr int prepareToSitHash = AnimatorHash("prepareToSit");
constexpr int enterHash = AnimatorHash("enter");
constexpr int openDoorHash = AnimatorHash("openDoor");
}

NPCPutInCarController::NPCPutInCarController(int vehicleID, std::string_view npcName, NPCController& npcController,
                                             SmartNPCPresenter& npcPresenter, BinderoContext& context)
    : idVehicle(vehicleID), npcController(npcController), npcPresenter(npcPresenter),
      trafficManager(context.GetBean<ITrafficManager>()),
      npcRunTimeAnimator(trafficManager.PrepareCarForBoarding(vehicleID, npcName))
{
    npcController.SetShootTarget(nullptr, {}); // one looks where one goes
}

NPCPutInCarController::Outcome NPCPutInCarController::ProcessUpdate()
{
    if (!trafficManager.IsContainsParentId(idVehicle) || IsPushedAway())
        return Outcome::Abort;
    switch (state)
    {
    case GoToCarState::Chase:
        return Chase();
    case GoToCarState::OpenDoor:
        if (IsOver(BoardingOpenDoorTime))
            Enter();
        return Outcome::GoesOn;
    case GoToCarState::Enter:
        if (!IsOver(EnterTime))
            return Outcome::GoesOn;
        state = GoToCarState::Control;
        return Outcome::Seated;
    default:
        return Outcome::GoesOn;
    }
}

// He would follow it through whatever stands between: from his last steps on he looks for no way.
bool NPCPutInCarController::IsPushedAway() const
{
    constexpr float reach = 2.0f; // metres
    Vector3 door;
    Quaternion rotation;
    return isNear && trafficManager.GetCarDoorOpenParameters(idVehicle, Driver, door, rotation) &&
           Distance(npcPresenter.GetTransform().Position(), door) > reach;
}

NPCPutInCarController::Outcome NPCPutInCarController::Chase()
{
    Vector3 position;
    Quaternion rotation;
    if (!trafficManager.GetCarDoorOpenParameters(idVehicle, Driver, position, rotation))
        return Outcome::Abort;
    if (!isNear)
    {
        npcController.SetMovementPoint(position); // first, since only this tells what is to be reached
        if (!npcController.PointReached())
            return Outcome::GoesOn;
        isNear = true;
        trafficManager.BoardingInCar(idVehicle);
        npcController.SetPresenter(nullptr);
        npcPresenter.GetRigidbody()->SetKinematic(true);
    }
    if (!TakeLastSteps(position, rotation))
        return Outcome::GoesOn;
    if (npcRunTimeAnimator)
        npcPresenter.SetAnimatorController(*npcRunTimeAnimator);
    npcPresenter.GetAnimator().SetTrigger(prepareToSitHash);
    if (trafficManager.GetCarDoorState(idVehicle, Driver))
        Enter();
    else
        OpenDoor();
    return Outcome::GoesOn;
}

// The point counts as reached before he stands at the door.
bool NPCPutInCarController::TakeLastSteps(const Vector3& position, const Quaternion& rotation) const
{
    constexpr float speed = 4.0f; // metres a second
    SceneObject& body = npcPresenter.GetTransform();
    const float left = Distance(body.Position(), position);
    const float step = speed * Time::Delta();
    const float part = left > step ? step / left : 1.0f;
    body.SetPose(Lerp(body.Position(), position, part), Slerp(body.Rotation(), rotation, part));
    npcPresenter.GetAnimator().SetRootMotion(part == 1.0f); // his gait would lead him past the door
    return part == 1.0f;
}

void NPCPutInCarController::OpenDoor()
{
    state = GoToCarState::OpenDoor;
    trafficManager.SetCarDoorState(idVehicle, Driver, true);
    npcPresenter.GetAnimator().SetTrigger(openDoorHash);
}

void NPCPutInCarController::Enter()
{
    state = GoToCarState::Enter;
    npcPresenter.GetAnimator().SetTrigger(enterHash);
}

void NPCPutInCarController::CloseDoors()
{
    trafficManager.SetCarDoorState(idVehicle, Driver, false);
    trafficManager.SetCarDoorState(idVehicle, FirstPassenger, false);
}

bool NPCPutInCarController::IsOver(float duration)
{
    timer += Time::Delta();
    if (timer < duration)
        return false;
    timer = 0.0f;
    return true;
}
