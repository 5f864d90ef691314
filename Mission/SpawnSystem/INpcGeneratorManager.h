#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Engine/Objects/Ref.h"

#include <vector>

class IGeneratableData;
class SceneObject;

class NpcGeneratorEvent : public BaseEvent
{
};

// The last of the plan has come.
class NpcGeneratorIsCompleted : public NpcGeneratorEvent
{
};

// The last of those alive has died or gone, whether more will come or not.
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
    // So many live at a time, and so many act. Negative counts are ignored.
    virtual int MaxNpcCount() const = 0;
    virtual void SetMaxNpcCount(int count) = 0;

    virtual void Activate() = 0;

    // Also drops the plan.
    virtual void Deactivate() = 0;

    // Begins the plan. The data must live until another one is set, or none.
    virtual void SetGenerator(const IGeneratableData& data) = 0;

    // Where they appear, and how they are turned.
    virtual void SetSpawnPosition(const std::vector<Ref<SceneObject>>& positions) = 0;
    virtual void ClearAllGeneratedNpc() = 0;

    // Whether the whole game has as many characters as the device can bear.
    virtual bool MaxNpcInGameReached() const = 0;
};
