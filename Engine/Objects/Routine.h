#pragma once

#include "Engine/Objects/Ref.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <utility>

class Component;

// Work that spans frames, written as one operation:
//
//     Routine LoadingScreen::Close()
//     {
//         co_await Wait::Seconds(0.1f);
//         Object().SetActive(false);
//     }
//
//     StartRoutine(Close());
//
// A routine may wait for another one: `co_await Close();`
class Routine
{
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    explicit Routine(Handle handle) : handle(handle) {}
    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    Routine& operator=(Routine&& other) noexcept
    {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine()
    {
        if (handle)
            handle.destroy();
    }

    // Goes on until the next wait. True when the routine has ended; its exception leaves this call.
    bool Advance();

    // Waiting for another routine; its exception goes on in this one.
    bool await_ready() const { return false; }
    void await_suspend(Handle outer);
    void await_resume() const;

private:
    bool Resume();

    Handle handle;
};

// When a routine wants to go on.
struct Wait
{
    enum class Point
    {
        Frame,
        PhysicsStep,
        EndOfFrame
    };

    Point point = Point::Frame;
    double gameTime = 0.0;
    double unscaledTime = 0.0;
    std::function<bool()> condition;

    // In the next frame, after all Frame callbacks.
    static Wait NextFrame() { return {}; }

    // After the callbacks of the next physics step.
    static Wait NextPhysicsStep() { return {Point::PhysicsStep}; }

    // After the picture of this frame was drawn.
    static Wait EndOfFrame() { return {Point::EndOfFrame}; }

    static Wait Seconds(float gameSeconds);
    static Wait UnscaledSeconds(float seconds);

    // Asks once a frame. A condition that captures texts or the like gets a name first, since compilers destroy it
    // twice else:
    //
    //     const auto isLoaded = [name] { return Scenes::Find(name); };
    //     co_await Wait::Until(isLoaded);
    template <class Condition>
    static Wait Until(Condition&& condition)
    {
        static_assert(std::is_lvalue_reference_v<Condition> ||
                          std::is_trivially_copyable_v<std::remove_cvref_t<Condition>>,
                      "Give this condition a name before waiting for it");
        return {Point::Frame, 0.0, 0.0, condition};
    }

    bool await_ready() const { return false; }
    void await_suspend(Routine::Handle handle);
    void await_resume() const {}

    bool IsOver(Point now) const;
};

struct Routine::promise_type
{
    Wait wait;
    Routine* inner = nullptr;
    std::exception_ptr error;

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
};

// The routines under way.
namespace Routines
{
void Start(Component& owner, Routine routine);
void Stop(const Component& owner);

// Goes on with those that waited for this point.
void Run(Wait::Point point);

void Clear();
}
