// Beans for the demo "Foundation": a bell that two scenes listen to.

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Routine.h"
#include "Engine/Objects/Scene.h"

namespace
{
class BellEvent : public BaseEvent
{
};
struct BellEventParametrs
{
    int strokes = 0;
};

class IBelfry : public virtual IBean, public IEventController<BellEvent, BellEventParametrs>
{
};

// Tells of unloaded scenes.
class ISceneWatch : public virtual IBean, public IEventController<SceneEvent, SceneEventParametrs>
{
};

class SceneWatch final : public Component, public EventOwner<ISceneWatch>, public IPostResolved
{
public:
    void PostResolved() override { Scenes::OnUnloaded.Add({this, &SceneWatch::OnSceneUnload}); }

private:
    void OnSceneUnload(Scene& scene) { eventController.RaiseEvent<UnloadSceneEvent>({.scene = &scene}); }
};
const ComponentClass<SceneWatch> sceneWatchClass{"FoundationSceneWatch", Singleton};

// Rings once in each scene of its tour.
class Belfry final : public Component, public EventOwner<IBelfry>, public IPostResolved
{
public:
    void Describe(Fields& fields) override { fields("tour", tour); }
    void PostResolved() override { eventController.SubscribeOnSceneUnload(*sceneWatch); }
    void Started() override { StartRoutine(RingInEachScene()); }

private:
    Routine RingInEachScene()
    {
        for (const std::string& scene : tour)
        {
            Log::Info("Going to {}", scene);
            Scenes::Load(scene);
            co_await Wait::Seconds(1.0f);
            eventController.RaiseEvent<BellEvent>({++strokes});
        }
    }

    std::vector<std::string> tour;
    Inject<ISceneWatch> sceneWatch;
    int strokes = 0;
};
const ComponentClass<Belfry> belfryClass{"FoundationBelfry", Singleton};

class Villager final : public Component, public IPostResolved
{
public:
    void Describe(Fields& fields) override { fields("staysForScene", staysForScene); }
    void PostResolved() override
    {
        belfry->AddListener<BellEvent>(this, &Villager::OnBell,
                                       staysForScene ? EventContextType::Scene : EventContextType::Global);
    }

private:
    void OnBell(const BellEventParametrs& bell) { Log::Info("{} hears stroke {}", Object().Name(), bell.strokes); }

    bool staysForScene = false;
    Inject<IBelfry> belfry;
};
const ComponentClass<Villager> villagerClass{"FoundationVillager", Singleton};

// Each wants the other to go first.
class IPolite : public virtual IBean
{
};
class IPoliter : public virtual IBean
{
};
class Polite final : public Component, public IPolite, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPoliter>;
    void PostResolved() override {}
};
const ComponentClass<Polite> politeClass{"FoundationPolite", Singleton};
class Politer final : public Component, public IPoliter, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPolite>;
    void PostResolved() override {}
};
const ComponentClass<Politer> politerClass{"FoundationPoliter", Singleton};
}
