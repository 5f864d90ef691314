#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/AnimationUtils/HumanoidIKFollowTargets.h"
#include "Mission/Vehicle/VehicleEnums.h"

// A part of a vehicle that can be shown or hidden.
class VehiclePart
{
public:
    void SetActivePart(bool active);
    bool IsActivePart() const { return root && root->IsActiveInHierarchy(); }

    void Describe(Fields& fields) { fields("root", root); }

    Ref<SceneObject> root;
};

// A seat of a vehicle, and the door beside it.
class VehicleSit : public VehiclePart
{
public:
    NAMED_MEMBER_ENUM(DoorState, OPEN = 0, CLOSE = 1, OPENPROCESS = 2, CLOSEPROCESS = 3)

    // Whether one can get through. A door that doesn't move is always open.
    bool IsOpen() const { return !HasMovingDoor() || currentState == DoorState::OPEN; }
    void Open(bool withAnimation);
    void Close(bool withAnimation);

    // To be called each physics step.
    void AnimationProcess(float deltaTime);

    DoorState GetCurrentDoorState() const { return HasMovingDoor() ? currentState : DoorState::OPEN; }
    void SetCurrentDoorState(DoorState state) { currentState = state; }
    // 0 closed, 1 open.
    float GetCurrentAnimationProgress() const { return currentAnimationProgress; }
    void SetCurrentAnimationProgress(float progress);

    // Between beside the door, at 0, and the seat, at 1. The animations know seats of one height only.
    Vector3 OnTheWay(const Vector3& beside, const Vector3& up, float heightInAnimation, float way) const;

    // Whether shots reach the one who sits here.
    void ToggleDamageCollider(bool isOn);

    void Describe(Fields& fields);

    // Set by designers
    Ref<SceneObject> doorJoint;              // the hinge; none for a seat without a door
    Ref<SceneObject> openPosition;           // where one stands to get in or out
    Ref<SceneObject> sitPosition;            // where one sits
    Ref<SceneObject> damageCheckSitPosition; // what shots at a seated person hit
    float damageCheckCylinderRadius = 0.0f;  // its size in metres
    float damageCheckCylinderHeight = 0.0f;
    float maxOpenAngle = 75.0f; // degrees
    float speedOpen = 3.0f;     // doors opened in a second; 0 for one that doesn't move
    Curve animationEasing;      // how far the door is open, over the progress
    SitPosition sitPositionEnum = SitPosition::Driver;
    HumanoidIKFollowTargets humanoidIKFollowTargets;

private:
    bool HasMovingDoor() const { return speedOpen > 0.0f; }
    void RotateDoor();

    DoorState currentState = DoorState::CLOSE;
    float currentAnimationProgress = 0.0f;
};
