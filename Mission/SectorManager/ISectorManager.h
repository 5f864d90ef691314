#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Engine/Maths/Vector.h"

#include <span>
#include <vector>

class SceneObject;

class SectorEvent : public BaseEvent
{
};
class SectorActivateEvent : public SectorEvent
{
};

// Comes before the activation of the same update.
class SectorDeactivateEvent : public SectorEvent
{
};

struct SectorEventParametrs
{
    std::span<const int> sectors; // for the length of the call
};

// Divides the city into squares. Only those around the camera's target are alive. -1 is no sector.
class ISectorManager : public virtual IBean, public IEventController<SectorEvent, SectorEventParametrs>
{
public:
    virtual bool IsInCity(const Vector3& position) const = 0; // in a sector
    virtual bool IsInActiveSector(const Vector3& position) const = 0;

    // Fails outside the city. Just on its far edge the answer is -1.
    virtual int GetSector(const Vector3& position) const = 0;
    virtual int GetSectorCount() const = 0;

    // Adds the sector and its neighbours, those that are not in the list yet.
    virtual void GetAroundSectors(int centerSector, std::vector<int>& sectors) const = 0;

    // Replaces what is in the list.
    virtual void GetAllActiveSectors(std::vector<int>& sectors) const = 0;

    virtual Vector3 GetDynamicWorldCenter() const = 0;

    // In sectors.
    virtual float DistanceBetweenSectors(int sector1, int sector2) const = 0;
    virtual Vector3 GetSectorCenter(int sector) const = 0;

    // Keeps the sectors around another object alive too.
    virtual void AddAdditionalTrackTransform(SceneObject& trackTransform) = 0;
    virtual void RemoveAdditionalTrackTransform(SceneObject& trackTransform) = 0;

    virtual void UpdateActiveSectorsNow() = 0;
};
