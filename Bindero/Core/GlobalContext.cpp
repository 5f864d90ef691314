#include "Bindero/Core/GlobalContext.h"

#include "Engine/Objects/Scene.h"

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

void GlobalContext::Created()
{
    if (instance)
    {
        // Nobody injects the beans of this scene, so nothing of it may run.
        Object().GetScene()->HoldCallbacks(true);
        return Object().Destroy();
    }
    instance = this;
    InitBeans();
    for (SceneObject* root : BeanRoots())
        Scenes::Keep(root->Root());
    Scenes::Keep(Object());
}
