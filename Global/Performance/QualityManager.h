#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Engine/Objects/Component.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Performance/IQualityManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/RemoteConfig/IRemoteConfigManager.h"

class QualityConfig;
class ShaderSet;

// Starts with the level that the player chose, else with the one that was measured at the first start.
class QualityManager final : public Component, public EventOwner<IQualityManager>
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, IPreferenceManager, IRemoteConfigManager>;

    void PostResolved() override;

    int GetConfigsCount() const override { return static_cast<int>(configs.size()); }
    int GetCurrentConfigIndex() const override { return currentConfigIndex; }
    std::vector<std::string> GetAvailableConfigsName() const override;
    void SetConfig(int index) override;

    float GetMaxFarClipPlane() const override;
    const std::string& GetCurrentQualityAnalyticId() const override;
    int GetMaxParkingCarCount() const override;
    int GetMaxMovingCarCount() const override;
    RangedInt GetMaxNpcInCar() const override;
    int GetMaxActiveNpcCount() const override;
    int GetMaxNpcCount() const override;
    bool AnimalsSpawnEnabled() const override;

    void SetBatterySaverMode(bool isOn) override;

    void Describe(Fields& fields) override;

private:
    // Fails with an std::out_of_range for an index that isn't in the list.
    const QualityConfig& ConfigAt(int index) const;
    const QualityConfig& Current() const { return ConfigAt(currentConfigIndex); }
    bool IsAvailable(int index) const;

    // Set by designers
    ShaderSet* preloadShaders = nullptr;
    int defaultConfigIndex = 1;
    std::vector<QualityConfig*> configs; // one for each of the engine's levels, lowest first

    Inject<IPreferenceManager> preferenceManager;
    Inject<ILoadSceneManager> loadSceneManager;

    int currentConfigIndex = -1;
};
