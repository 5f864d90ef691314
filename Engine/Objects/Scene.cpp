/*
 * Owns the object trees of the scenes, and loads and unloads them at the end of a frame. Load,
 * Unload and DestroyLater only queue a request; FinishFrame works the queues off in the order of
 * destroyed objects, unloads and loads. Starting and stopping a scene set the active flags of
 * whole trees before any component is synchronised, so callbacks meet settled flags. Objects that
 * outlive the scenes live in one more scene, made when first asked for.
 */
#include "Engine/Objects/Scene.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Data/SceneReader.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/CallbackLists.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Time/Time.h"

#include <algorithm>
#include <utility>

namespace
{
std::string FileOf(const std::string& sceneName)
{
    return "Scenes/" + sceneName;
}
}

Scene::~Scene()
{
    // After UnloadNow has stopped the scene, this finds no roots left.
    Stop();
}

void Scene::Stop()
{
    running = false;
    for (const auto& root : roots)
        root->UpdateFlags(false);
    SceneObject::SynchroniseAll(roots);

    // Objects may look for others while they go.
    for (auto& root : std::exchange(roots, {}))
        root.reset();
}

SceneObject* Scene::Find(std::string_view path) const
{
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    // "Hud/Pause" looks for a root "Hud" and hands "Pause" to it. The first root of that name
    // decides, even if the rest is not found below it.
    for (const auto& root : roots)
        if (root->Name() == first)
            return slash == std::string_view::npos ? root.get() : root->Find(path.substr(slash + 1));
    return nullptr;
}

void Scene::AddRoot(std::unique_ptr<SceneObject> object)
{
    object->parent = nullptr;
    object->EnterScene(this);
    roots.push_back(std::move(object));
    // Told last, so that the callback finds the object among the roots.
    roots.back()->TellRearranged();
}

void Scene::Start()
{
    running = true;
    for (const auto& root : roots)
        root->UpdateFlags(true);
    SceneObject::SynchroniseAll(roots);
}

void Scene::HoldCallbacks(bool hold)
{
    if (held == hold)
        return;
    held = hold;
    for (const auto& root : roots)
        for (Component* component : root->GetAllInChildren<Component>())
            if (component->switchedOn)
                hold ? CallbackLists::Remove(*component) : CallbackLists::Add(*component);
    // Lets the components catch up with what changed while they were held.
    if (!held && running)
        SceneObject::SynchroniseAll(roots);
}

std::shared_ptr<const SceneLoading> Scenes::Load(const std::string& name, SceneLoadMode mode)
{
    // The caller shares this object with the queue and so sees it change when Run gets to it.
    auto load = std::make_shared<SceneLoading>();
    load->name = name;
    load->mode = mode;
    loading.push_back(load);
    return load;
}

bool Scenes::Exists(const std::string& name)
{
    return ContentFiles::Exists(FileOf(name));
}

void Scenes::Unload(const std::string& name)
{
    unloading.push_back(name);
}

Scene* Scenes::Find(std::string_view name)
{
    for (const auto& scene : scenes)
        if (scene->Name() == name)
            return scene.get();
    return nullptr;
}

SceneObject* Scenes::FindObject(std::string_view path)
{
    for (const auto& scene : scenes)
        if (SceneObject* found = scene->Find(path))
            return found;
    return Kept().Find(path);
}

Scene& Scenes::Active()
{
    return active ? *active : Kept();
}

Scene& Scenes::Kept()
{
    if (!kept)
    {
        kept = std::make_unique<Scene>("Kept");
        // Set without Start, as there are no roots yet; later ones take their activation from this
        // flag.
        kept->running = true;
    }
    return *kept;
}

void Scenes::Keep(SceneObject& root)
{
    if (root.Parent() || root.GetScene() == &Kept())
        return;
    Kept().AddRoot(root.Detach());
    root.UpdateActivation();
}

void Scenes::FinishFrame()
{
    // Callbacks in DestroyNow may queue more objects, which the growing index still reaches. A Ref
    // is null if its object has already gone with its parent.
    for (size_t i = 0; i < destroyed.size(); ++i)
        if (SceneObject* object = destroyed[i].Get())
            object->DestroyNow();
    destroyed.clear();

    // Names that are added while this loop runs wait for the next call.
    for (const std::string& name : std::exchange(unloading, {}))
    {
        const auto place = std::find_if(scenes.begin(), scenes.end(), [&](const auto& s) { return s->Name() == name; });
        if (place == scenes.end())
            continue;
        if (scenes.size() == 1)
        {
            Log::Warning("Scene '{}' is the only one and stays", name);
            continue;
        }
        // Taken off the list before it stops, so that callbacks no longer find it there.
        std::unique_ptr<Scene> scene = std::move(*place);
        scenes.erase(place);
        UnloadNow(std::move(scene));
    }

    for (const auto& load : std::exchange(loading, {}))
        Run(*load);
}

void Scenes::UnloadNow(std::unique_ptr<Scene> scene)
{
    // During a single load the list is already empty, so none is active and Active falls back on
    // Kept.
    if (active == scene.get())
        active = scenes.empty() ? nullptr : scenes.front().get();
    scene->Stop();
    Guarded("a listener of unloaded scenes", [&] { OnUnloaded.Raise(*scene); });
}

void Scenes::Run(SceneLoading& load)
{
    Guarded("a listener of loading scenes", [&] { OnLoading.Raise(load); });
    std::unique_ptr<Scene> scene;
    try
    {
        // Read before the old scenes go, so that a failure can return with them intact.
        scene = SceneReader::ReadScene(load.name, FileOf(load.name));
    }
    catch (const std::exception& error)
    {
        load.error = error.what();
        load.done = true;
        Log::Error("{}", load.error);
        Guarded("a listener of failed scenes", [&] { OnFailed.Raise(load); });
        return;
    }

    if (load.mode == SceneLoadMode::Single)
    {
        for (auto& old : std::exchange(scenes, {}))
            UnloadNow(std::move(old));
        Time::state.sceneLoaded = Time::Now();
    }

    Scene& loaded = *scene;
    scenes.push_back(std::move(scene));
    // Set before Start, so that objects created by the first callbacks land in the new scene.
    if (load.mode == SceneLoadMode::Single || !active)
        active = &loaded;
    loaded.Start();
    DataReader::CheckWaitingNames();
    load.done = true;
    Guarded("a listener of loaded scenes", [&] { OnLoaded.Raise(loaded, load.mode); });
}

void Scenes::Clear()
{
    loading.clear();
    unloading.clear();
    destroyed.clear();
    active = nullptr;
    // Each scene leaves the list before its destructor runs callbacks, which may search the list.
    while (!scenes.empty())
    {
        std::unique_ptr<Scene> scene = std::move(scenes.back());
        scenes.pop_back();
    }
    kept.reset();
    OnLoading.RemoveAll();
    OnLoaded.RemoveAll();
    OnUnloaded.RemoveAll();
    OnFailed.RemoveAll();
}
