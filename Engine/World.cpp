#include "Engine/World.h"

#include "Engine/Animation/AnimationSystem.h"
#include "Engine/Data/Assets.h"
#include "Engine/Data/Templates.h"
#include "Engine/Input/InputSystem.h"
#include "Engine/Interface/Interface.h"
#include "Engine/Maths/RunGenerator.h"
#include "Engine/Navigation/NavigationSystem.h"
#include "Engine/Objects/CallbackLists.h"
#include "Engine/Objects/DelayedCall.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Objects/Gliding.h"
#include "Engine/Objects/Routine.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/PhysicsWorld.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Sound/SoundSystem.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/Time.h"

namespace
{
// What takes longer is no play: the device slept, or a scene was loaded.
constexpr float LongestFrame = 1.0f / 3.0f;
}

World::World()
{
    Time::state = {};
    quitting = isAway = false;
    RunGenerator::RestartAll();
    systems.push_back(std::make_unique<NavigationSystem>());
    systems.push_back(std::make_unique<AnimationSystem>()); // before physics, which moves what is animated
    systems.push_back(std::make_unique<PhysicsWorld>());
    systems.push_back(std::make_unique<Picture>());
    systems.push_back(std::make_unique<Interface>());
    systems.push_back(std::make_unique<InputSystem>());
    systems.push_back(std::make_unique<SoundSystem>());
}

World::~World()
{
    Routines::Clear();
    DelayedCalls::Clear();
    Scenes::Clear();
    Templates::Clear();
    systems.clear();
    Assets::Clear();
}

void World::RunFrame(float seconds)
{
    seconds = isAway ? 0.0f : std::min(seconds, LongestFrame);
    Time::State& time = Time::state;
    ++time.frameCount;
    time.unscaledDelta = seconds;
    time.unscaledNow += seconds;
    SimulatedClock::Advance(seconds);
    time.delta = seconds * time.scale;
    time.now += time.delta;

    for (const auto& system : systems)
        system->BeginFrame();

    // The small excess keeps a sum of frames that should equal a step from missing it by rounding.
    while (time.scale > 0.0f && time.physicsNow + time.step <= time.now + 1e-6)
    {
        time.physicsNow += time.step;
        time.inPhysicsStep = true;
        Gliding::BeginStep();
        CallbackLists::RunStarts();
        CallbackLists::RunPhysicsStep();
        for (const auto& system : systems)
            system->Simulate(time.step);
        Routines::Run(Wait::Point::PhysicsStep);
        Gliding::EndStep();
        time.inPhysicsStep = false;
    }

    CallbackLists::RunStarts();
    CallbackLists::RunFrame();
    DelayedCalls::Run();
    Routines::Run(Wait::Point::Frame);

    for (const auto& system : systems)
        system->Animate(time.delta);
    CallbackLists::RunLateFrame();

    for (const auto& system : systems)
        system->BeforeDraw();
    for (const auto& system : systems)
        system->Draw();
    Routines::Run(Wait::Point::EndOfFrame);
    for (const auto& system : systems)
        system->EndFrame();
    Scenes::FinishFrame();
}

void World::Run(float seconds)
{
    constexpr float frame = 1.0f / 60.0f;
    for (int i = RoundToInt(seconds / frame); i > 0; --i)
        RunFrame(frame);
}

void World::LoadScene(const std::string& name)
{
    const auto loading = Scenes::Load(name);
    RunFrame(0.0f);
    if (loading->HasFailed())
        throw DataError(loading->Error());
}

namespace
{
template <class Call>
void TellAll(Callback callback, const char* name, Call call)
{
    std::vector<Ref<Component>> receivers; // one may remove the next
    for (Component* component : Scenes::FindComponents<Component>())
        if (component->Class().Has(callback))
            receivers.push_back(component);
    for (const Ref<Component>& component : receivers)
        if (component && component->IsActiveAndEnabled())
            Guarded(*component, name, [&] { call(*component); });
}
}

void World::SetApplicationPaused(bool paused)
{
    isAway = paused;
    SoundSystem::SetSuspended(paused);
    TellAll(Callback::ApplicationPaused, "ApplicationPaused", [=](Component& c) { c.ApplicationPaused(paused); });
}

void World::SetApplicationFocused(bool focused)
{
    TellAll(Callback::ApplicationFocused, "ApplicationFocused", [=](Component& c) { c.ApplicationFocused(focused); });
}
