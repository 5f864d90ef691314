#include "Global/Performance/QualityManager.h"

#include "Engine/Log/Log.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Picture/Shader.h"
#include "Engine/Picture/ShaderSet.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Engine/Window/Screen.h"
#include "Engine/Window/Window.h"
#include "Global/Performance/PerformanceHelper.h"
#include "Global/Performance/QualityBenchmark.h"
#include "Global/Performance/QualityConfig.h"

static const ComponentClass<QualityManager> componentClass{"QualityManager", Singleton};

namespace
{
constexpr const char* QualitySettingsIndexKey = "QualitySettingsIndexKey";
constexpr const char* BatterySaverKey = "BatterSaverOnKey";
constexpr int SavingFrameRate = 30;
}

void QualityManager::Describe(Fields& fields)
{
    fields("preloadShaders", preloadShaders)("defaultConfigIndex", defaultConfigIndex)("configs", configs);
}

void QualityManager::PostResolved()
{
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
    const int measured = KeyValueStore::Main().GetInt(QualityBenchmark::ConfigByBenchmarkKey, defaultConfigIndex);
    int index = preferenceManager->LoadValue(QualitySettingsIndexKey, measured);
    if (index < 0 || index >= GetConfigsCount() || !IsAvailable(index))
        index = defaultConfigIndex;
    SetBatterySaverMode(preferenceManager->LoadValue(BatterySaverKey, false));
    SetConfig(index);
}

const QualityConfig& QualityManager::ConfigAt(int index) const
{
    return *configs.at(static_cast<size_t>(index));
}

bool QualityManager::IsAvailable(int index) const
{
    const int limit =
        KeyValueStore::Main().GetInt(QualityBenchmark::QualityConfigLimitKey, PerformanceHelper::UltraConfig);
    return ConfigAt(index).vessaQualitySettingsIndex <= limit;
}

std::vector<std::string> QualityManager::GetAvailableConfigsName() const
{
    std::vector<std::string> names;
    for (int i = 0; i < GetConfigsCount(); ++i)
        if (IsAvailable(i))
            names.push_back(ConfigAt(i).titleKey);
    return names;
}

void QualityManager::SetConfig(int index)
{
    const QualityConfig& config = ConfigAt(index);
    if (index == currentConfigIndex)
        return;
    currentConfigIndex = index;
    preferenceManager->SaveValue(QualitySettingsIndexKey, index);
    Picture::SetQualityLevel(config.vessaQualitySettingsIndex);
    Shader::SetLevel(static_cast<int>(config.maxShaderLOD));
    if (preloadShaders)
        preloadShaders->Compile(); // those of this level
    eventController.RaiseEvent<QualityChangeEvent>({});
}

void QualityManager::SetBatterySaverMode(bool isOn)
{
    preferenceManager->SaveValue(BatterySaverKey, isOn);
    const int refreshRate = RoundToInt(Screen::RefreshRate());
    if (!isOn)
        Log::Info("Refresh Rate: {}", refreshRate);
    Screen::SetTargetFrameRate(isOn || refreshRate <= 0 ? SavingFrameRate : refreshRate);
    Window::SetVerticalSync(true); // a phone does so by itself
}

float QualityManager::GetMaxFarClipPlane() const
{
    return Current().farClipPlane;
}

const std::string& QualityManager::GetCurrentQualityAnalyticId() const
{
    return Current().analyticKey;
}

int QualityManager::GetMaxParkingCarCount() const
{
    return Current().maxParkingCarCount;
}

int QualityManager::GetMaxMovingCarCount() const
{
    return Current().maxMovingCarCount;
}

RangedInt QualityManager::GetMaxNpcInCar() const
{
    return Current().maxNpcInCar;
}

int QualityManager::GetMaxActiveNpcCount() const
{
    return Current().maxActiveNpcCount;
}

int QualityManager::GetMaxNpcCount() const
{
    return Current().maxNpcCount;
}

bool QualityManager::AnimalsSpawnEnabled() const
{
    return Current().spawnAnimals;
}
