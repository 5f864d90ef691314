#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"

// Where somebody's hands and feet go, such as the wheel and pedals of a car.
struct HumanoidIKFollowTargets
{
    Ref<SceneObject> leftHand;
    Ref<SceneObject> rightHand;
    Ref<SceneObject> leftFoot;
    Ref<SceneObject> rightFoot;
    Ref<SceneObject> leftKnee;
    Ref<SceneObject> rightKnee;
    Ref<SceneObject> leftElbow;
    Ref<SceneObject> rightElbow;

    void Describe(Fields& fields)
    {
        fields("leftHand", leftHand)("rightHand", rightHand)("leftFoot", leftFoot)("rightFoot", rightFoot);
        fields("leftKnee", leftKnee)("rightKnee", rightKnee)("leftElbow", leftElbow)("rightElbow", rightElbow);
    }
};
