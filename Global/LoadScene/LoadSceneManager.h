#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Engine/Objects/Component.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Loading/ILoadingUIController.h"
#include "Global/NetworkResources/INetworkResourcesManager.h"

class LoadSceneManager final : public Component, public EventOwner<ILoadSceneManager>, public IPostResolved
{
public:
    // The loading screen starts after this, through others.
    using PostResolveDependency = Types<>;

    bool IsSceneReady(std::string_view sceneName) override;
    bool IsAnyMissionSceneLoaded() const override { return !currentLoadedMission.empty(); }
    bool IsAnyMissionSceneLoaded(std::string& missionSceneName) const override;
    bool IsMissionSceneLoaded(std::string_view sceneName) const override { return currentLoadedMission == sceneName; }
    bool IsLocationSceneLoaded(std::string_view sceneName) const override { return currentLoadedLocation == sceneName; }
    bool IsAnyLocationSceneLoaded() const override { return !currentLoadedLocation.empty(); }
    void LoadScene(std::string_view sceneName, SceneLoadMode loadMode, bool activateAfterLoad) override;
    void UnloadScene(std::string_view sceneName) override;
    const std::string& GetCurrentLocationName() const override { return currentLoadedLocation; }

    void Describe(Fields& fields) override;
    void PostResolved() override;

private:
    const SceneContainer& GetContainer(std::string_view sceneName) const;

    // Where the name of the loaded scene of that type is kept; none for types that are loaded every time.
    std::string* CurrentLoaded(SceneType sceneType);

    Routine LoadingProcess(const SceneContainer& container, std::string scene, SceneLoadMode loadMode,
                           bool activateAfterLoad);
    void OnSceneLoad(Scene& scene, SceneLoadMode loadMode);
    void OnSceneUnload(Scene& scene);

    // Set by designers
    ScenesDatabase* scenesDatabase = nullptr;

    Inject<INetworkResourcesManager> networkResourcesManager;
    Inject<ILoadingUIController> loadingUiController;

    std::string currentLoadedLocation;
    std::string currentLoadedMission;
};
