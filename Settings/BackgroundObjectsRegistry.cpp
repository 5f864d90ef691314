/*
 * Holds the renderers that BackgroundObjectsFeature reads through Instance. The first registry to
 * be created becomes the instance, while a later one disables itself and empties its list.
 */
#include "Settings/BackgroundObjectsRegistry.h"

#include "Engine/Data/Fields.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/MeshRenderer.h"

#include <algorithm>

static const ComponentClass<BackgroundObjectsRegistry> componentClass{"BackgroundObjectsRegistry"};

void BackgroundObjectsRegistry::Describe(Fields& fields)
{
    fields("renderers", renderers);
}

void BackgroundObjectsRegistry::Created()
{
    // A Ref tests false once its object is gone, so a later scene's registry can take over.
    if (!instance)
        instance = this;
    if (instance.Get() == this)
        return;
    Log::Warning("[BackgroundObjectsRegistry] Duplicate instance on '{}', destroying.", Object().Name());
    SetEnabled(false);
    renderers.clear();
}

void BackgroundObjectsRegistry::Register(MeshRenderer* renderer)
{
    // Null is ignored, and so is a renderer already listed, which would otherwise be collected
    // twice.
    if (renderer && std::ranges::find(renderers, renderer) == renderers.end())
        renderers.emplace_back(renderer);
}

void BackgroundObjectsRegistry::Unregister(MeshRenderer* renderer)
{
    std::erase(renderers, renderer);
}
