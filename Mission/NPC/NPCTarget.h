#pragma once

#include "Engine/Maths/Vector.h"
#include "Engine/Objects/Ref.h"
#include "Mission/Fraction/FractionType.h"
#include "Mission/NPC/NPCEnums.h"

class SceneObject;

// Somebody whom an NPC may attack. No transform: nobody.
struct NPCTarget
{
    int id = 0;
    Ref<SceneObject> transform;
    Vector3 shootOffset; // from there to where one aims
    FractionType fraction = FractionType::Player;
    NPCTargetState targetState = NPCTargetState::Passive;
    float foundTime = -1.0f; // not compared

    friend bool operator==(const NPCTarget& a, const NPCTarget& b)
    {
        return a.id == b.id && a.transform == b.transform && a.shootOffset == b.shootOffset &&
               a.fraction == b.fraction && a.targetState == b.targetState;
    }
};
