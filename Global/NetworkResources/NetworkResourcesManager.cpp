/*
 * Downloads bundles when they are asked for, admits a file only if its digest fits, and opens the
 * archives to get objects and scenes out of them. PostResolved turns the designers' lists into two
 * maps of entries, and GetStatus tells for an entry whether it is present, failed, running or
 * still to be started. A file under its final name is what counts as downloaded, so this outlasts
 * a restart. The archives of a scene stay open from GetSceneFromBundle until OnSceneLoaded sees
 * that scene.
 */
#include "Global/NetworkResources/NetworkResourcesManager.h"

#include "Engine/Data/Assets.h"
#include "Engine/Data/ContentArchive.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Device/Application.h"
#include "Engine/Network/Http.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Security/Digest.h"
#include "Global/NetworkResources/DownloadErrorException.h"

#include <filesystem>
#include <utility>

static const ComponentClass<NetworkResourcesManager> componentClass{"NetworkResourcesManager", Singleton};

namespace
{
constexpr std::string_view ThisDevice = "http://127.0.0.1:"; // a server of one's own, to try bundles out
constexpr std::string_view ScenesFolder = "Scenes/";
constexpr size_t LargestBundle = 256 << 20; // bytes; it is read into memory as a whole

std::string Folder()
{
    return Application::DataFolder() + "/Bundles";
}
}

void ContentBundle::Describe(Fields& fields)
{
    fields("BundleName", BundleName)("BundleURL", BundleURL)("Digest", Digest);
}

void SceneBundle::Describe(Fields& fields)
{
    ContentBundle::Describe(fields);
    fields("ContentBundlesNames", ContentBundlesNames);
}

// Defined here, where HttpDownload is a complete type: the header merely declares it, and the
// unique_ptr in Entry needs the whole type to delete it.
NetworkResourcesManager::NetworkResourcesManager() = default;
NetworkResourcesManager::~NetworkResourcesManager() = default;

void NetworkResourcesManager::Describe(Fields& fields)
{
    fields("ContentBundles", contentBundles)("SceneBundles", sceneBundles);
}

void NetworkResourcesManager::PostResolved()
{
    Scenes::OnLoaded.Add({this, &NetworkResourcesManager::OnSceneLoaded});
    // The entries point into these two vectors, so the vectors must not change afterwards.
    for (const ContentBundle& bundle : contentBundles)
        Add(bundle, contentBundlesDict);
    for (const SceneBundle& bundle : sceneBundles)
        Add(bundle, sceneBundlesDict);
}

void NetworkResourcesManager::Add(const ContentBundle& bundle, Entries& entries)
{
    const std::string& name = bundle.BundleName;
    // The name becomes a file name in the bundle folder. Slashes would lead out of that folder,
    // and a leading dot is kept for unfinished files such as ".part-Notes".
    if (name.empty() || name.starts_with('.') || name.find_first_of("/\\") != std::string::npos)
        throw std::invalid_argument("'" + name + "' cannot be the name of a bundle");
    if (!bundle.BundleURL.starts_with("https://") && !bundle.BundleURL.starts_with(ThisDevice))
        throw std::invalid_argument("The bundle '" + name + "' must come by https");
    if (!entries.try_emplace(name, Entry{&bundle, {}, {}}).second)
        throw std::invalid_argument("There are two bundles '" + name + "'");
}

std::string NetworkResourcesManager::GetBundleDirectory()
{
    std::filesystem::create_directories(Folder());
    return Folder() + "/";
}

void NetworkResourcesManager::ClearDownloadedBundles()
{
    std::filesystem::remove_all(Folder());
}

std::string NetworkResourcesManager::FileOf(std::string_view bundleName)
{
    return Folder() + "/" + std::string(bundleName);
}

// Downloading

bool NetworkResourcesManager::GetStatus(Entry& entry, float& progress, bool autoStart)
{
    progress = 0.0f;
    if (std::filesystem::exists(FileOf(entry.bundle->BundleName)))
    {
        progress = 1.0f;
        return true;
    }
    // The error is emptied as it is thrown, so one call reports it and the next may start another
    // download. This happens even when autoStart is false.
    if (!entry.error.empty())
        throw DownloadErrorException(std::exchange(entry.error, {}));
    // A pending request is only read, which keeps a second download of the same file from
    // starting. The call that starts one reports a progress of 0.
    if (entry.webRequest)
        progress = entry.webRequest->Progress();
    else if (autoStart)
        StartRoutine(Download(entry));
    return false;
}

Routine NetworkResourcesManager::Download(Entry& entry)
{
    const std::string part = FileOf(".part-" + entry.bundle->BundleName);
    entry.webRequest = std::make_unique<HttpDownload>(entry.bundle->BundleURL, part, LargestBundle);
    // The entry is used across the wait. That works because a std::map does not move its elements
    // when others are added.
    co_await Wait::Until([&entry] { return entry.webRequest->IsDone(); });
    // The message has to be read before the request is destroyed. An empty one means success, and
    // GetStatus then finds the file.
    entry.error = entry.webRequest->HasFailed() ? entry.webRequest->Error() : Accept(*entry.bundle, part);
    entry.webRequest.reset();
}

// Only what the designers meant becomes a bundle, and only as a whole. Returns what is wrong.
std::string NetworkResourcesManager::Accept(const ContentBundle& bundle, const std::string& file)
{
    std::error_code error;
    // A bundle without a digest is refused whatever was downloaded. The file gets its final name
    // only after the check, so GetStatus never takes a partial one for a bundle. A failed rename
    // is returned as text instead of thrown.
    if (!bundle.Digest.empty() && DigestOfFile(file) == bundle.Digest)
        std::filesystem::rename(file, FileOf(bundle.BundleName), error);
    else
    {
        std::filesystem::remove(file, error);
        return "The download of '" + bundle.BundleName + "' has another digest than it should";
    }
    return error ? error.message() : "";
}

bool NetworkResourcesManager::GetContentBundleDownloadedStatus(std::string_view bundleName, float& loadingProgress,
                                                               bool autoStartDownload)
{
    const auto found = contentBundlesDict.find(bundleName);
    if (found == contentBundlesDict.end())
        throw std::invalid_argument("Bundle with name '" + std::string(bundleName) + "' doesn't exist.");
    return GetStatus(found->second, loadingProgress, autoStartDownload);
}

const SceneBundle& NetworkResourcesManager::SceneBundleOf(std::string_view name) const
{
    // Searches the list because an Entry knows its bundle only as a ContentBundle, without
    // ContentBundlesNames.
    for (const SceneBundle& bundle : sceneBundles)
        if (bundle.BundleName == name)
            return bundle;
    throw std::invalid_argument("Scene bundle with name '" + std::string(name) + "' doesn't exist.");
}

bool NetworkResourcesManager::GetSceneBundleDownloadedStatus(std::string_view sceneBundleName, float& loadingProgress,
                                                             bool autoStartDownload)
{
    // Throws for an unknown name, so the find below can be used without a check.
    const SceneBundle& bundle = SceneBundleOf(sceneBundleName);
    bool isReady = GetStatus(sceneBundlesDict.find(sceneBundleName)->second, loadingProgress, autoStartDownload);
    for (const std::string& name : bundle.ContentBundlesNames)
    {
        float progress;
        // Unlike &&, this calls the right side even when isReady is already false, so all missing
        // bundles start to download together.
        isReady &= GetContentBundleDownloadedStatus(name, progress, autoStartDownload);
        loadingProgress += progress;
    }
    // Each bundle weighs the same, whatever its size: a missing scene at 0 with its one content
    // bundle at 1 gives (0 + 1) / 2 = 0.5.
    loadingProgress /= static_cast<float>(bundle.ContentBundlesNames.size() + 1);
    return isReady;
}

// Use

Asset* NetworkResourcesManager::GetObjectFromBundle(std::string_view bundleName, std::string_view objectName)
{
    // Null means "not here yet", and asking has started the download. An object that the bundle
    // lacks throws instead.
    if (!GetContentBundleDownloadedStatus(bundleName, true))
        return nullptr;
    const std::string file = FileOf(bundleName), name(objectName);
    const auto& files = ContentFiles::OpenArchive(file).Files();
    // An object can be asked for without its extension: "Note" finds "Note.json".
    const bool isInside = files.contains(name) || files.contains(name + ".json");
    Asset* asset = isInside ? &Assets::Get(name) : nullptr;
    // Closed before the throw below, so that a missing object does not leave the archive open. The
    // reference to its files is not used after this.
    ContentFiles::CloseArchive(file);
    if (!asset)
        throw std::invalid_argument("Bundle with name '" + std::string(bundleName) +
                                    "' not contains object with name '" + name + "' ");
    return asset;
}

std::string NetworkResourcesManager::GetSceneFromBundle(std::string_view sceneBundleName)
{
    if (!GetSceneBundleDownloadedStatus(sceneBundleName, true))
        return {};
    // A scene that was handed out but not loaded yet gives up its archives first.
    CloseLastScene();
    lastLoadedSceneBundle = &SceneBundleOf(sceneBundleName);
    for (const std::string& name : lastLoadedSceneBundle->ContentBundlesNames)
        ContentFiles::OpenArchive(FileOf(name));
    // The first file in the folder gives the name: "Scenes/Island.json" becomes "Island". The
    // archives stay open, for the scene is loaded from them later.
    for (const auto& [name, text] : ContentFiles::OpenArchive(FileOf(sceneBundleName)).Files())
        if (lastLoadedScene.empty() && name.starts_with(ScenesFolder))
            lastLoadedScene = std::filesystem::path(name.substr(ScenesFolder.size())).replace_extension();
    return lastLoadedScene;
}

// The scene has all that it refers to.
void NetworkResourcesManager::OnSceneLoaded(Scene& scene, SceneLoadMode)
{
    // Loading some other scene in the meantime must not close the archives that this one still
    // needs.
    if (scene.Name() == lastLoadedScene)
        CloseLastScene();
}

void NetworkResourcesManager::CloseLastScene()
{
    lastLoadedScene.clear();
    const SceneBundle* bundle = std::exchange(lastLoadedSceneBundle, nullptr);
    if (!bundle)
        return;
    ContentFiles::CloseArchive(FileOf(bundle->BundleName));
    for (const std::string& name : bundle->ContentBundlesNames)
        ContentFiles::CloseArchive(FileOf(name));
}
