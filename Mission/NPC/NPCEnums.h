#pragma once

#include "Engine/Data/NamedEnum.h"

class DataReader;
class DataValue;

// What an NPC is up to. Data files may also name the file of any other NPCBehaviourGraph.
NAMED_ENUM(NPCBehaviourType, Running = 0, ChaseAndAttackPlayer = 1, QwestNPC1 = 3, ChaseAndAttackClosestEnemy = 4,
           QuestActor1 = 5, ChaseAndAttackWithLauncher = 7, ChaseAndDistanceAttack = 8, Frozen = 10,
           ZombieChaseAndAttack = 11, ZombieChaseAndExplode = 12, Dance = 13)
bool ReadOwnValue(const DataValue& value, NPCBehaviourType& type, DataReader& reader);

NAMED_ENUM(NPCState, None = 0, Waiting = 1, Smart = 2, Ragdoll = 3, Aerostat = 4, SitsInCar = 5)
NAMED_ENUM(NPCTargetState, Passive = 0, Active = 1, InVehicle = 2)

// The feelers of a walking body.
NAMED_ENUM(CollisionSensorType, Front = 0, Right = 1, Left = 2)

// How those stand who wait for their turn to act.
NAMED_ENUM(NPCWaitingType, FightIdle = 0, LookAround = 100)
