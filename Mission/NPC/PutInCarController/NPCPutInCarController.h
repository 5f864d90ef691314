#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Quaternion.h"

#include <string_view>

class AnimatorController;
class BinderoContext;
class ITrafficManager;
class NPCController;
class SmartNPCPresenter;

// Takes a character to a parked car and into the driver's seat.
class NPCPutInCarController final
{
public:
    // What the manager has to do after a step.
    enum class Outcome
    {
        GoesOn,
        Abort, // the car is gone, or pushed away from him
        Seated
    };

    // Reserves the car.
    NPCPutInCarController(int vehicleID, std::string_view npcName, NPCController& npcController,
                          SmartNPCPresenter& npcPresenter, BinderoContext& context);

    int VehicleID() const { return idVehicle; }

    // To be called each frame.
    Outcome ProcessUpdate();

    void CloseDoors();

private:
    NAMED_MEMBER_ENUM(GoToCarState, Inactive = 0, Chase = 1, OpenDoor = 2, Enter = 3, Control = 4)

    bool IsPushedAway() const;
    Outcome Chase();
    bool TakeLastSteps(const Vector3& position, const Quaternion& rotation) const; // true once he is there
    void OpenDoor();
    void Enter();
    bool IsOver(float duration);

    int idVehicle;
    NPCController& npcController;
    SmartNPCPresenter& npcPresenter;
    ITrafficManager& trafficManager;
    AnimatorController* npcRunTimeAnimator; // in the car; none when there is no suitable one

    GoToCarState state = GoToCarState::Chase;
    float timer = 0.0f;  // seconds in this state
    bool isNear = false; // from his last steps on
};
