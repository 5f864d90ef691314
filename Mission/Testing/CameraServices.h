#pragma once

#include "Common/Input/IInputManager.h"
#include "Engine/Maths/Ranges.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Performance/IQualityManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/Testing/QuietMap.h"
#include "Mission/Testing/QuietNPCManager.h"
#include "Mission/Water/IWaterManager.h"

#include <map>

// Beans that the camera needs, for tests.
inline constexpr const char* QuietServices = R"("QuietInput", "QuietPreferences", "QuietCanvas", "QuietQuality",
    "QuietSceneLoading", "QuietNPCManager", "QuietSectors", "QuietMap", "QuietWater")";

class QuietInput final : public Component, public IInputManager
{
public:
    using IInputManager::SubscribeToInputEvent;
    using IInputManager::UnsubscribeFromInputEvent;

    bool GetStandaloneInputsStatus() const override { return false; }
    void SetStandaloneInputsStatus(bool) override {}
    void SubscribeToInputEvent(InputType type, const Listener& action, bool) override { listeners[type] = action; }
    void UnsubscribeFromInputEvent(InputType type, const Listener&) override { listeners.erase(type); }
    void RaiseInputEvent(InputType type, float value) override { listeners[type](value); }
    void RaiseLogicalInputEvent(InputType type, bool value) override { listeners[type](value ? 1.0f : 0.0f); }

private:
    std::map<InputType, Listener> listeners;
};

class QuietPreferences final : public Component, public IPreferenceManager
{
public:
    void EmergencySave() override {}
    bool HasValue(std::string_view key) const override { return values.contains(key); }

protected:
    void Save(std::string_view key, StoredValue value) override { values[std::string(key)] = value.Snapshot(); }
    StoredValue Load(std::string_view key) override { return values[std::string(key)]; }
    void KeepDamaged(std::string_view) override {}

private:
    std::map<std::string, StoredValue, std::less<>> values;
};

class QuietCanvas final : public Component, public ICanvasManager
{
public:
    void AddListener(int, const Listener& action, EventContextType) override { listener = action; }
    void RemoveListener(int, const Listener&, EventContextType) override {}
    void SetSceneCanvas(ISceneCanvas&) override {}
    void OpenSceneView() override { listener({}); }
    void OpenGlobalView(GlobalView) override {}
    void OpenView(GlobalView) override {}
    void PanelManagerResolved(IPanelManager&) override {}
    void ResetAllActiveInputCallers() override {}
    void OpenWaitingPanel() override {}

private:
    Listener listener;
};

class QuietQuality final : public Component, public IQualityManager
{
public:
    void PostResolved() override {}
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}
    int GetConfigsCount() const override { return 1; }
    int GetCurrentConfigIndex() const override { return 0; }
    std::vector<std::string> GetAvailableConfigsName() const override { return {}; }
    void SetConfig(int) override {}
    float GetMaxFarClipPlane() const override { return 1000.0f; }
    const std::string& GetCurrentQualityAnalyticId() const override { return id; }
    int GetMaxParkingCarCount() const override { return 0; }
    int GetMaxMovingCarCount() const override { return 0; }
    RangedInt GetMaxNpcInCar() const override { return {}; }
    int GetMaxActiveNpcCount() const override { return 0; }
    int GetMaxNpcCount() const override { return 0; }
    bool AnimalsSpawnEnabled() const override { return false; }
    void SetBatterySaverMode(bool) override {}

private:
    std::string id;
};

class QuietSceneLoading final : public Component, public ILoadSceneManager
{
public:
    void AddListener(int event, const Listener& action, EventContextType) override
    {
        if (event == eventNumber<SceneEvent, LoadSceneEvent>)
            listeners.push_back(action);
    }
    void RemoveListener(int, const Listener&, EventContextType) override {}

    // Pretends that a location has come.
    void TellLocation(Scene& scene)
    {
        const SceneContainer container{.sceneType = SceneType::Location};
        for (const Listener& listener : std::vector(listeners))
            listener({&scene, &container});
    }

    bool IsSceneReady(std::string_view) override { return true; }
    bool IsAnyMissionSceneLoaded() const override { return true; }
    bool IsAnyMissionSceneLoaded(std::string&) const override { return true; }
    bool IsMissionSceneLoaded(std::string_view) const override { return true; }
    bool IsLocationSceneLoaded(std::string_view) const override { return true; }
    bool IsAnyLocationSceneLoaded() const override { return true; }
    void LoadScene(std::string_view, SceneLoadMode, bool) override {}
    void UnloadScene(std::string_view) override {}
    const std::string& GetCurrentLocationName() const override { return name; }

private:
    std::string name;
    std::vector<Listener> listeners;
};

// The city is one sector, which is always alive.
class QuietSectors final : public Component, public ISectorManager
{
public:
    bool IsInCity(const Vector3&) const override { return true; }
    bool IsInActiveSector(const Vector3&) const override { return true; }
    int GetSector(const Vector3&) const override { return 0; }
    int GetSectorCount() const override { return 1; }
    void GetAroundSectors(int, std::vector<int>& sectors) const override
    {
        if (std::ranges::find(sectors, 0) == sectors.end())
            sectors.push_back(0);
    }
    void GetAllActiveSectors(std::vector<int>& sectors) const override { sectors = {0}; }
    Vector3 GetDynamicWorldCenter() const override { return {}; }
    float DistanceBetweenSectors(int, int) const override { return 0.0f; }
    Vector3 GetSectorCenter(int) const override { return {}; }
    void AddAdditionalTrackTransform(SceneObject&) override {}
    void RemoveAdditionalTrackTransform(SceneObject&) override {}
    void UpdateActiveSectorsNow() override {}
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}
};

// All is dry.
class QuietWater final : public Component, public IWaterManager
{
public:
    WaterInteractionType GetWaterInteractionType(const Vector3&, float&) const override { return {}; }
    bool IsInWater(const Vector3&) const override { return false; }
    void AddBounds(IWaterBounds&) override {}
    bool GetWaterLevelWithSwimOffset(const Vector3&, float&) const override { return false; }
    void ToggleUnderwaterEffect(bool) override {}
    float GetOutOffset() const override { return 0.0f; }
};

class QuietMapBean final : public Component, public QuietMap
{
};

inline const ComponentClass<QuietMapBean> quietMapClass{"QuietMap", Singleton};
inline const ComponentClass<QuietInput> quietInputClass{"QuietInput", Singleton};
inline const ComponentClass<QuietPreferences> quietPreferencesClass{"QuietPreferences", Singleton};
inline const ComponentClass<QuietCanvas> quietCanvasClass{"QuietCanvas", Singleton};
inline const ComponentClass<QuietQuality> quietQualityClass{"QuietQuality", Singleton};
inline const ComponentClass<QuietSceneLoading> quietSceneLoadingClass{"QuietSceneLoading", Singleton};
inline const ComponentClass<QuietSectors> quietSectorsClass{"QuietSectors", Singleton};
inline const ComponentClass<QuietWater> quietWaterClass{"QuietWater", Singleton};
