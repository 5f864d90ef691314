/*
 * Measures the start of a context and the raising of an event. For the first, templates generate
 * 300 service classes that need one another, SceneOf lists them in a scene behind a SceneContext,
 * and each iteration loads that scene. For the second, an EventController calls ten listeners,
 * against a bare loop of virtual calls to the same method.
 */
#include "Bench/Benchmark.h"

#include "Bindero/Core/Inject.h"
#include "Bindero/Core/SceneContext.h"
#include "Common/EventController/EventController.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Objects/Scene.h"
#include "Engine/World.h"

#include <utility>

namespace
{
constexpr int BeanCount = 300;

template <int Number>
class IService : public virtual IBean
{
public:
    virtual int Answer() const = 0;
};

// Each service needs two others and what all need.
template <int Number>
class Service final : public Component, public IService<Number>, public IPostResolved
{
public:
    // Uses two of the injected services, so they must be in place before this is called.
    void PostResolved() override { answer = context->IsTest() + first->Answer(); }
    int Answer() const override { return answer; }

private:
    Inject<BinderoContext> context;
    // Half and a third are smaller than any number from 2 on, so needs never run in a circle: 299
    // needs 149 and 99, and every chain ends at 0 or 1.
    Inject<IService<Number / 2>> first;
    Inject<IService<Number / 3>> second;
    int answer = Number;
};

// The first services have nobody below them, so they would wait for themselves.
template <int Number>
requires(Number < 2) class Service<Number> final : public Component, public IService<Number>
{
public:
    int Answer() const override { return Number; }
};

// A variable template: a class is registered only for the numbers that some code names, which
// SceneOf does for all of them.
template <int Number>
const ComponentClass<Service<Number>> serviceClass{"BenchService" + std::to_string(Number), Singleton};

template <int... Numbers>
std::string SceneOf(std::integer_sequence<int, Numbers...>)
{
    std::string text = R"({"objects": [{"name": "Context", "components": ["SceneContext"]})";
    // Each number gives an object of a different type. The cast to their common base lets the
    // expanded pack form one list to loop over.
    for (const ComponentClassInfo* info : {static_cast<const ComponentClassInfo*>(&serviceClass<Numbers>)...})
        text += R"(, {"name": "Service", "components": [")" + info->Name() + R"("]})";
    return text + "]}";
}

// With the creation of the objects, which is a small part.
void StartContext(benchmark::State& state)
{
    World world;
    // Defined with its folder, but loaded by the bare name.
    ContentFiles::Define("Scenes/Services", SceneOf(std::make_integer_sequence<int, BeanCount>()));
    for (auto _ : state)
        world.LoadScene("Services");
}

class BellEvent : public BaseEvent
{
};
struct BellEventParametrs
{
    int strokes = 0;
};
class Listener : public Tracked
{
public:
    virtual void OnBell(const BellEventParametrs& bell) { strokes += bell.strokes; }
    int strokes = 0;
};

void RaiseEvent(benchmark::State& state)
{
    EventController<BellEvent, BellEventParametrs> bell;
    Listener listeners[10];
    for (Listener& listener : listeners)
        bell.AddListener<BellEvent>(&listener, &Listener::OnBell);
    // Adding the listeners is done by now, so the loop times the raising alone.
    for (auto _ : state)
        bell.RaiseEvent<BellEvent>({1});
    // Makes the counted strokes matter, so that the compiler can't drop the calls that add them
    // up.
    benchmark::DoNotOptimize(listeners);
}

void CallListeners(benchmark::State& state)
{
    Listener listeners[10];
    Listener* pointers[10];
    for (int i = 0; i < 10; ++i)
        pointers[i] = &listeners[i];
    for (auto _ : state)
    {
        // In each iteration the compiler has to assume that the pointers may have changed.
        // Otherwise it could see through them and replace the virtual calls with a simple sum.
        benchmark::DoNotOptimize(pointers);
        for (Listener* listener : pointers)
            listener->OnBell({1});
    }
    benchmark::DoNotOptimize(listeners);
}

const Benchmark starting{"Start a context with 300 beans", StartContext, nullptr, Goal::Milliseconds(20.0)};
// 0.1 us is 100 ns for ten listeners, so 10 ns each. The bare loop is shown beside it but doesn't
// enter into the goal.
const Benchmark raising{"Raise an event to 10 listeners", RaiseEvent, CallListeners, Goal::Microseconds(0.1)};
}
