#pragma once

#include "Engine/Objects/Delegate.h"
#include "Engine/Objects/SceneObject.h"

#include <memory>
#include <string>
#include <vector>

// A tree of objects that was loaded from one file.
class Scene
{
public:
    explicit Scene(std::string name) : name(std::move(name)) {}
    ~Scene();

    const std::string& Name() const { return name; }
    const std::vector<std::unique_ptr<SceneObject>>& Roots() const { return roots; }

    SceneObject* Find(std::string_view path) const;

    // The first component that is a T on an active object, or none.
    template <class T>
    T* FindComponent() const
    {
        for (const auto& root : roots)
            if (T* found = root->GetInChildren<T>())
                return found;
        return nullptr;
    }

    // A held scene waits: its components get no callbacks, except to be switched off. Used while what they need is
    // still loading.
    bool AreCallbacksHeld() const { return held; }
    void HoldCallbacks(bool hold);

    bool IsRunning() const { return running; }

private:
    friend class Scenes;
    friend class SceneObject;
    friend class SceneReader;
    friend class TreeCopy;

    void AddRoot(std::unique_ptr<SceneObject> object);
    void Start();
    void Stop();

    std::string name;
    std::vector<std::unique_ptr<SceneObject>> roots;
    bool running = false;
    bool held = false;
};

enum class SceneLoadMode
{
    Single, // in place of all other scenes
    Additive
};

// A load under way. It begins at the end of the frame that asked for it.
class SceneLoading
{
public:
    const std::string& SceneName() const { return name; }
    bool IsDone() const { return done; }
    bool HasFailed() const { return done && !error.empty(); }
    const std::string& Error() const { return error; }
    float Progress() const { return done ? 1.0f : 0.0f; }

private:
    friend class Scenes;

    std::string name;
    SceneLoadMode mode = SceneLoadMode::Single;
    std::string error;
    bool done = false;
};

// The scenes of the game.
class Scenes
{
public:
    // Loads Content/Scenes/NAME.json. On a single load the old objects are destroyed, then Unloaded is told, then the
    // new objects are created, then Loaded is told. A scene that cannot be loaded leaves everything as it is.
    static std::shared_ptr<const SceneLoading> Load(const std::string& name,
                                                    SceneLoadMode mode = SceneLoadMode::Single);
    static bool Exists(const std::string& name);

    // At the end of the frame. The only scene cannot be unloaded.
    static void Unload(const std::string& name);

    // In the order of loading.
    static const std::vector<std::unique_ptr<Scene>>& Loaded() { return scenes; }
    static Scene* Find(std::string_view name);

    // Where new objects go.
    static Scene& Active();
    static void SetActive(Scene& scene) { active = &scene; }

    // Lets a root object outlive all scenes, in a scene of its own that is not among the loaded ones.
    static void Keep(SceneObject& root);
    static Scene& Kept();

    // By its path from the top of any scene, such as "Hud/Pause".
    static SceneObject* FindObject(std::string_view path);

    // The first component that is a T on an active object of any scene.
    template <class T>
    static T* FindComponent()
    {
        for (const auto& scene : scenes)
            if (T* found = scene->FindComponent<T>())
                return found;
        return Kept().FindComponent<T>();
    }
    template <class T>
    static std::vector<T*> FindComponents(bool includeInactive = false);

    static inline Signal<const SceneLoading&> OnLoading; // before a load, during which no frames run
    static inline Signal<Scene&, SceneLoadMode> OnLoaded;
    static inline Signal<Scene&> OnUnloaded;
    static inline Signal<const SceneLoading&> OnFailed;

private:
    friend class SceneObject;
    friend class World;

    static void DestroyLater(SceneObject& object) { destroyed.push_back(&object); }

    // Destroys what was to be destroyed, then unloads and loads what was asked for.
    static void FinishFrame();
    static void Run(SceneLoading& loading);
    static void UnloadNow(std::unique_ptr<Scene> scene);
    static void Clear();

    static inline std::vector<std::unique_ptr<Scene>> scenes;
    static inline std::unique_ptr<Scene> kept;
    static inline Scene* active = nullptr;
    static inline std::vector<Ref<SceneObject>> destroyed;
    static inline std::vector<std::shared_ptr<SceneLoading>> loading;
    static inline std::vector<std::string> unloading;
};

template <class T>
std::vector<T*> Scenes::FindComponents(bool includeInactive)
{
    std::vector<T*> result;
    const auto search = [&](const Scene& scene)
    {
        for (const auto& root : scene.Roots())
            for (T* found : root->GetAllInChildren<T>(includeInactive))
                result.push_back(found);
    };
    for (const auto& scene : scenes)
        search(*scene);
    search(Kept());
    return result;
}
