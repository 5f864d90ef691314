#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"

#include <string>
#include <vector>

struct RangedInt;

class QualityChangeEvent : public BaseEvent
{
};

struct QualityChangeEventParametrs
{
};

// The quality levels of this device, by their index, and what the current one allows.
class IQualityManager : public virtual IPostResolved,
                        public IEventController<QualityChangeEvent, QualityChangeEventParametrs>
{
public:
    virtual int GetConfigsCount() const = 0;
    virtual int GetCurrentConfigIndex() const = 0;

    // Text keys.
    virtual std::vector<std::string> GetAvailableConfigsName() const = 0;
    virtual void SetConfig(int index) = 0;

    // In metres.
    virtual float GetMaxFarClipPlane() const = 0;
    virtual const std::string& GetCurrentQualityAnalyticId() const = 0;

    virtual int GetMaxParkingCarCount() const = 0;
    virtual int GetMaxMovingCarCount() const = 0;
    virtual RangedInt GetMaxNpcInCar() const = 0;
    virtual int GetMaxActiveNpcCount() const = 0;
    virtual int GetMaxNpcCount() const = 0;
    virtual bool AnimalsSpawnEnabled() const = 0;

    // Fewer frames a second.
    virtual void SetBatterySaverMode(bool isOn) = 0;
};
