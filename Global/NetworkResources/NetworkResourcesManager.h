#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Routine.h"
#include "Global/NetworkResources/ContentBundle.h"
#include "Global/NetworkResources/INetworkResourcesManager.h"

#include <map>
#include <memory>

class HttpDownload;
class Scene;
enum class SceneLoadMode;

class NetworkResourcesManager final : public Component, public INetworkResourcesManager, public IPostResolved
{
public:
    NetworkResourcesManager();
    ~NetworkResourcesManager() override;

    void PostResolved() override;

    using INetworkResourcesManager::GetContentBundleDownloadedStatus;
    using INetworkResourcesManager::GetObjectFromBundle;
    using INetworkResourcesManager::GetSceneBundleDownloadedStatus;
    bool GetContentBundleDownloadedStatus(std::string_view bundleName, float& loadingProgress,
                                          bool autoStartDownload) override;
    bool GetSceneBundleDownloadedStatus(std::string_view sceneBundleName, float& loadingProgress,
                                        bool autoStartDownload) override;
    Asset* GetObjectFromBundle(std::string_view bundleName, std::string_view objectName) override;
    std::string GetSceneFromBundle(std::string_view sceneBundleName) override;

    // Deletes all that was downloaded.
    static void ClearDownloadedBundles();

    // With a slash at its end. Makes the folder when it is missing.
    static std::string GetBundleDirectory();

    void Describe(Fields& fields) override;

private:
    // A bundle on its way to the device.
    struct Entry
    {
        const ContentBundle* bundle = nullptr;
        std::unique_ptr<HttpDownload> webRequest;
        std::string error; // of the last download, until somebody is told
    };
    using Entries = std::map<std::string, Entry, std::less<>>;

    static void Add(const ContentBundle& bundle, Entries& entries);
    static std::string FileOf(std::string_view bundleName);
    bool GetStatus(Entry& entry, float& progress, bool autoStart);
    Routine Download(Entry& entry);
    static std::string Accept(const ContentBundle& bundle, const std::string& file);
    const SceneBundle& SceneBundleOf(std::string_view name) const;
    void CloseLastScene();
    void OnSceneLoaded(Scene& scene, SceneLoadMode mode);

    // Set by designers
    std::vector<ContentBundle> contentBundles;
    std::vector<SceneBundle> sceneBundles;

    Entries contentBundlesDict;
    Entries sceneBundlesDict;

    // The scene that was handed out last. Its bundles are open until it is loaded.
    std::string lastLoadedScene;
    const SceneBundle* lastLoadedSceneBundle = nullptr;
};
