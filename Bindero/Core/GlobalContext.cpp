#include "Bindero/Core/GlobalContext.h"

#include "Engine/Objects/Scene.h"
#include "Engine/World.h"

#include <algorithm>

static const ComponentClass<GlobalContext> componentClass{"GlobalContext"};

GlobalContext::~GlobalContext()
{
    if (instance == this)
        instance = nullptr;
}

GlobalContext& GlobalContext::Instance()
{
    if (!instance)
        throw NotInitializedException("GlobalContext is not initialized");
    return *instance;
}

static std::vector<SceneObject*> RootsOf(const Scene& scene)
{
    std::vector<SceneObject*> roots;
    for (const auto& root : scene.Roots())
        roots.push_back(root.get());
    return roots;
}

void GlobalContext::Created()
{
    if (instance)
    {
        // Nobody injects the beans of this scene, so nothing of it may run.
        Object().GetScene()->HoldCallbacks(true);
        return Object().Destroy();
    }
    instance = this;

    // What beans make or borrow while they start lives as long as they do.
    const Scene& scene = *Object().GetScene();
    const std::vector<SceneObject*> loaded = RootsOf(scene);
    try
    {
        InitBeans();
    }
    catch (...)
    {
        World::Quit(); // nothing can be played without these services
        throw;
    }
    hasStarted = true;
    for (SceneObject* root : RootsOf(scene))
        if (std::ranges::find(loaded, root) == loaded.end())
            Scenes::Keep(*root);
    for (SceneObject* root : BeanRoots())
        Scenes::Keep(root->Root());
    Scenes::Keep(Object());
}
