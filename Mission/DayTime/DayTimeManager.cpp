#include "Bindero/Core/Inject.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Sky.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Preference/IPreferenceManager.h"

namespace
{
constexpr const char* HourKey = "HourOfDay";
constexpr float SecondsToSave = 5.0f;

// Lets the day go on where the player has left it.
class DayTimeManager final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPreferenceManager>;

    void PostResolved() override { loadSceneManager->AddListener<LoadSceneEvent>(this, &DayTimeManager::OnSceneLoad); }

    void Frame() override { slowUpdate.ProceedOnFixedUpdate(); }

private:
    // In places where the hour stands still it is theirs.
    void OnSceneLoad(const SceneEventParametrs& parametrs)
    {
        if (parametrs.sceneContainer->sceneType != SceneType::Location)
            return;
        sky = parametrs.scene->FindComponent<Sky>();
        if (sky && !sky->IsTimePassing())
            sky = nullptr;
        if (sky)
            sky->SetHour(preferenceManager->LoadValue(HourKey, sky->Hour()));
    }

    void Save()
    {
        if (sky)
            preferenceManager->SaveValue(HourKey, sky->Hour());
    }

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IPreferenceManager> preferenceManager;

    Ref<Sky> sky;
    SlowUpdateProc slowUpdate{{this, &DayTimeManager::Save}, SecondsToSave, false};
};
const ComponentClass<DayTimeManager> dayTimeClass{"DayTimeManager", Singleton};
}
