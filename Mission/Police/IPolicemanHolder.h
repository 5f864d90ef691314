#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Mission/RuntimeID/IDPosition.h"

#include <vector>

NAMED_ENUM(PolicemanType, Car = 0, Npc = 1, NpcInVehicle = 2, Helicopter = 3, Tank = 4, Aircraft = 5)

struct Policeman
{
    IDPosition idPosition;
    PolicemanType entity = PolicemanType::Car;
};

// Whoever owns police units.
class IPolicemanHolder
{
public:
    virtual ~IPolicemanHolder() = default;

    // Replaces what is in the list.
    virtual void GetAlivePolicemansPositions(std::vector<Policeman>& positions) const = 0;

    // Sends one that minds its own business after the player. False when it cannot.
    virtual bool MakePolicemanActive(int id) = 0;
    virtual bool IsIDPoliceman(int id) const = 0;
};
