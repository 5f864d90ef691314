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
    if (const auto place = std::ranges::find(holds, &changer, &Hold::changer); place != holds.end())
        place->isPause = true;
    else
        holds.push_back({&changer, true});
    ChangeTimeScale(0.0f);
    isPause = true;
}

void TimeScaleManager::ReduceTimeScale(ITimeScaleChanger& changer)
{
    holds.push_back({&changer, false});
    ChangeTimeScale(reduceTimeScale);
}

void TimeScaleManager::Resume(ITimeScaleChanger& changer)
{
    if (const auto place = std::ranges::find(holds, &changer, &Hold::changer); place != holds.end())
        holds.erase(place);
    RunUnlessHeld();
}

void TimeScaleManager::OnSceneUnload(const SceneEventParametrs&)
{
    if (!holds.empty())
        RunUnlessHeld();
}

void TimeScaleManager::RunUnlessHeld()
{
    std::erase_if(holds, [](const Hold& hold) { return !hold.changer; });
    if (std::ranges::any_of(holds, &Hold::isPause))
        return;
    isPause = false;
    ChangeTimeScale(holds.empty() ? 1.0f : reduceTimeScale);
}

void TimeScaleManager::ChangeTimeScale(float value)
{
    if (currentTimeScale == value)
        return;
    currentTimeScale = value;
    Time::SetScale(value);
}
