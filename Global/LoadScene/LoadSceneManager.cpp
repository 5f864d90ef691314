#include "Global/LoadScene/LoadSceneManager.h"

#include "Engine/Log/Log.h"
#include "Engine/Objects/Routine.h"
#include "Engine/World.h"
#include "Global/NetworkResources/DownloadErrorException.h"

static const ComponentClass<LoadSceneManager> componentClass{"LoadSceneManager", Singleton};

namespace
{
constexpr float SecondsBeforeLoad = 1.5f; // for the loading screen to open
}

void LoadSceneManager::Describe(Fields& fields)
{
    fields("scenesDatabase", scenesDatabase);
}

void LoadSceneManager::PostResolved()
{
    Object().SetActive(true);
    eventController.SubscribeOnSceneUnload(*this);
    Scenes::OnLoaded.Add({this, &LoadSceneManager::OnSceneLoad});
    Scenes::OnUnloaded.Add({this, &LoadSceneManager::OnSceneUnload});

    // A mission that was started on its own and brought this scene.
    const SceneContainer* active = scenesDatabase->GetSceneContainerByName(Scenes::Active().Name());
    if (active && active->sceneType == SceneType::Mission)
        currentLoadedMission = active->sceneName;
}

bool LoadSceneManager::IsAnyMissionSceneLoaded(std::string& missionSceneName) const
{
    missionSceneName = currentLoadedMission;
    return IsAnyMissionSceneLoaded();
}

const SceneContainer& LoadSceneManager::GetContainer(std::string_view sceneName) const
{
    const SceneContainer* container = scenesDatabase->GetSceneContainerByName(sceneName);
    if (!container)
        throw std::runtime_error("Not found scene with name: '" + std::string(sceneName) + "' in database!");
    return *container;
}

std::string* LoadSceneManager::CurrentLoaded(SceneType sceneType)
{
    switch (sceneType)
    {
    case SceneType::Mission:
        return &currentLoadedMission;
    case SceneType::Location:
        return &currentLoadedLocation;
    default:
        return nullptr;
    }
}

bool LoadSceneManager::IsSceneReady(std::string_view sceneName)
{
    const SceneContainer& container = GetContainer(sceneName);
    if (container.bundleName.empty())
        return true;
    for (;;)
        try
        {
            return networkResourcesManager->GetSceneBundleDownloadedStatus(container.bundleName, true);
        }
        catch (const DownloadErrorException& error) // told once for each bundle; asking again starts anew
        {
            Log::Warning("Scene '{}': {}", sceneName, error.what());
        }
}

void LoadSceneManager::LoadScene(std::string_view sceneName, SceneLoadMode loadMode, bool activateAfterLoad)
{
    const SceneContainer& container = GetContainer(sceneName);
    if (!IsSceneReady(sceneName))
        throw std::runtime_error("Try load not downloaded scene");

    eventController.RaiseEvent<BeforeLoadSceneEvent>({nullptr, &container, loadMode});

    if (std::string* current = CurrentLoaded(container.sceneType))
    {
        if (*current == container.sceneName)
            return;
        if (!current->empty())
            UnloadScene(*current);
        *current = container.sceneName;
    }
    std::string scene = container.bundleName.empty()
                            ? container.sceneName
                            : networkResourcesManager->GetSceneFromBundle(container.bundleName);
    StartRoutine(LoadingProcess(container, std::move(scene), loadMode, activateAfterLoad));
}

Routine LoadSceneManager::LoadingProcess(const SceneContainer& container, std::string scene, SceneLoadMode loadMode,
                                         bool activateAfterLoad)
{
    loadingUiController->OpenLoading();
    co_await Wait::UnscaledSeconds(SecondsBeforeLoad);

    const auto loading = Scenes::Load(scene, loadMode);
    while (!loading->IsDone())
        co_await Wait::NextFrame();

    if (loading->HasFailed())
    {
        // So that it can be tried again. The engine has reported why.
        if (std::string* current = CurrentLoaded(container.sceneType); current && *current == container.sceneName)
            current->clear();
        loadingUiController->CloseLoading();
        eventController.TellEach<FailLoadSceneEvent>({nullptr, &container, loadMode});
    }
    else if (Scene* loaded = Scenes::Find(scene); loaded && activateAfterLoad)
        Scenes::SetActive(*loaded);
}

void LoadSceneManager::UnloadScene(std::string_view sceneName)
{
    Scenes::Unload(std::string(sceneName));
}

void LoadSceneManager::OnSceneLoad(Scene& scene, SceneLoadMode loadMode)
{
    const SceneContainer* container = scenesDatabase->GetSceneContainerByName(scene.Name());
    if (!container)
        return;
    if (container->sceneType == SceneType::Mission && scene.AreCallbacksHeld())
        return World::Quit(); // its context has failed and told why
    eventController.TellEach<LoadSceneEvent>({&scene, container, loadMode});
}

void LoadSceneManager::OnSceneUnload(Scene& scene)
{
    const SceneContainer* container = scenesDatabase->GetSceneContainerByName(scene.Name());
    if (!container)
        return;
    if (std::string* current = CurrentLoaded(container->sceneType); current && *current == scene.Name())
        current->clear();
    eventController.TellEach<UnloadSceneEvent>({&scene, container, SceneLoadMode::Single});
}
