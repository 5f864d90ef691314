#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Engine/Data/NamedEnum.h"

#include <cstdint>
#include <string>

NAMED_ENUM(RemoteConfigParameterName, MobHealth = 0, MobDamage = 1, MobQuantity = 2, CameraAcceleration = 3,
           CameraFlinch = 4, AudienceNumber = 5, IsSystemLanguage = 6, IsAutoAttack = 7, RewardAdsTime = 8,
           InterstitialAdsTime = 10, GameplayStatusUpdateTime = 20, MediumQualityFPSThreshold = 30,
           HighQualityFPSThreshold = 40, UltraQualityFPSThreshold = 50, ApplyResolutionScale = 60, EnableAnalytics = 80,
           EnableCurrentTracking = 90, EnableTotalTracking = 100, EnableFSAfterDeath = 120,
           TimeServiceAccessToken = 130, EnableDontDie = 140, AudienceName = 150)

class OnLoadRemoteConfigEvent : public BaseEvent
{
};
struct OnLoadRemoteConfigEventParametrs
{
};

// Settings that operators can change after release. Until they are loaded, and whenever that fails, the built-in ones
// hold. Each getter answers 1, 1.0, "" or false for a parameter of another type or none at all.
class IRemoteConfigManager : public virtual IBean,
                             public IEventController<OnLoadRemoteConfigEvent, OnLoadRemoteConfigEventParametrs>
{
public:
    virtual int64_t GetLongValue(RemoteConfigParameterName name) const = 0;
    virtual double GetDoubleValue(RemoteConfigParameterName name) const = 0;
    virtual std::string GetStringValue(RemoteConfigParameterName name) const = 0;
    virtual bool GetBoolValue(RemoteConfigParameterName name) const = 0;
};
