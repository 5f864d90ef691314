#pragma once

#include "Mission/NPC/DummyNPCPresenter.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/Pedestrian/PedestrianController.h"

#include <memory>

// One of the crowd: a record, a body and somebody who leads it.
struct PedestrianContainer
{
    int ID() const { return status->npcID; }
    const NPCInfo& Info() const { return *status->npcInfo; }
    Vector3 Position() const { return presenter.GetTransform().Position(); }

    std::shared_ptr<NPCStatus> status;
    DummyNPCPresenter& presenter;
    PedestrianController controller;
    float opacity = 1.0f;
    bool isLeaving = false; // fades away
    bool isGuard = false;   // stays where it is
    bool isRemoved = false; // kept by the list that owns it
};
