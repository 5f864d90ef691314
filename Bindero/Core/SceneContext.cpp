#include "Bindero/Core/SceneContext.h"

#include "Bindero/Core/GlobalContext.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Objects/Scene.h"
#include "Engine/World.h"

static const ComponentClass<SceneContext> componentClass{"SceneContext"};

SceneContext::~SceneContext()
{
    if (instance == this)
        instance = nullptr;
}

SceneContext& SceneContext::Instance()
{
    if (!instance)
        throw BinderoException("SceneContext is not initialized");
    return *instance;
}

void SceneContext::Describe(Fields& fields)
{
    BaseBinderoContext::Describe(fields);
    fields("globalContextSceneName", globalContextSceneName);
}

void SceneContext::Created()
{
    if (instance)
    {
        // Nobody injects the beans of this scene, so nothing of it may run.
        Object().GetScene()->HoldCallbacks(true);
        throw BinderoException("Bindero Context duplication");
    }
    instance = this;

    if (GlobalContext::Exists())
        SetGlobalContext(GlobalContext::Instance().SingletonContext());
    else if (Scenes::Exists(globalContextSceneName))
    {
        Object().GetScene()->HoldCallbacks(true);
        Scenes::OnLoaded.Add({this, &SceneContext::OnSceneLoaded});
        Scenes::Load(globalContextSceneName, SceneLoadMode::Additive);
        return;
    }
    InitBeans();
}

void SceneContext::OnSceneLoaded(Scene& scene, SceneLoadMode)
{
    if (scene.Name() != globalContextSceneName)
        return;
    Scenes::OnLoaded.Remove({this, &SceneContext::OnSceneLoaded});
    if (GlobalContext::Exists())
        SetGlobalContext(GlobalContext::Instance().SingletonContext());
    if (!Guarded(*this, "OnSceneLoaded", [&] { InitBeans(); }))
        return World::Quit(); // the game began with this scene and has no other
    Object().GetScene()->HoldCallbacks(false);
}
