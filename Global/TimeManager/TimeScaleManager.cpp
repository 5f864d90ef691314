#include "Global/TimeManager/TimeScaleManager.h"

#include "Engine/Time/Time.h"

#include <algorithm>

static const ComponentClass<TimeScaleManager> componentClass{"TimeScaleManager", Singleton};

void TimeScaleManager::Describe(Fields& fields)
{
    fields("reduceTimeScale", reduceTimeScale);
}

void TimeScaleManager::PostResolved()
{
    currentTimeScale = Time::Scale();
    isPause = currentTimeScale == 0.0f;
    loadSceneManager->AddListener<UnloadSceneEvent>(this, &TimeScaleManager::OnSceneUnload, EventContextType::Global);
}

void TimeScaleManager::Pause(ITimeScaleChanger& changer)
{
    if (std::ranges::find(changers, &changer) == changers.end())
        changers.push_back(&changer);
    ChangeTimeScale(0.0f);
    isPause = true;
}

void TimeScaleManager::ReduceTimeScale(ITimeScaleChanger& changer)
{
    changers.push_back(&changer);
    ChangeTimeScale(reduceTimeScale);
}

void TimeScaleManager::Resume(ITimeScaleChanger& changer)
{
    if (const auto place = std::ranges::find(changers, &changer); place != changers.end())
        changers.erase(place);
    RunWhenNobodyHolds();
}

void TimeScaleManager::OnSceneUnload(const SceneEventParametrs&)
{
    if (!changers.empty())
        RunWhenNobodyHolds();
}

void TimeScaleManager::RunWhenNobodyHolds()
{
    std::erase_if(changers, [](const Ref<ITimeScaleChanger>& changer) { return !changer; });
    if (!changers.empty())
        return;
    ChangeTimeScale(1.0f);
    isPause = false;
}

void TimeScaleManager::ChangeTimeScale(float value)
{
    if (currentTimeScale == value)
        return;
    currentTimeScale = value;
    Time::SetScale(value);
}
