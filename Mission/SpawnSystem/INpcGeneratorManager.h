#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Engine/Maths/Vector.h"

#include <vector>

class IGeneratableData;

class NpcGeneratorEvent : public BaseEvent
{
};

// All have come.
class NpcGeneratorIsCompleted : public NpcGeneratorEvent
{
};

// All are gone.
class AllNpcAreOver : public NpcGeneratorEvent
{
};

struct NpcGeneratorEventParameters
{
};

// Sends enemies in waves.
class INpcGeneratorManager : public virtual IBean,
                             public IEventController<NpcGeneratorEvent, NpcGeneratorEventParameters>
{
public:
    // At a time.
    virtual int MaxNpcCount() const = 0;
    virtual void SetMaxNpcCount(int count) = 0;

    virtual void Activate() = 0;
    virtual void Deactivate() = 0;

    virtual void SetGenerator(const IGeneratableData& data) = 0;
    virtual void SetSpawnPosition(const std::vector<Vector3>& positions) = 0;
    virtual void ClearAllGeneratedNpc() = 0;

    // Whether the whole game has as many characters as the device can bear.
    virtual bool MaxNpcInGameReached() const = 0;
};
