#pragma once

#include "Engine/Objects/Ref.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Collider;
class ComponentClassInfo;
class Fields;
class Routine;
class SceneObject;
struct Collision;

// The operations of Component that the engine calls on its own.
enum class Callback : uint32_t
{
    Created = 1 << 0,
    Started = 1 << 1,
    SwitchedOn = 1 << 2,
    SwitchedOff = 1 << 3,
    Frame = 1 << 4,
    PhysicsStep = 1 << 5,
    LateFrame = 1 << 6,
    AnimatorIK = 1 << 7,
    CollisionEntered = 1 << 8,
    TriggerEntered = 1 << 9,
    TriggerStayed = 1 << 10,
    TriggerExited = 1 << 11,
    ApplicationPaused = 1 << 12,
    ApplicationFocused = 1 << 13,
    Rearranged = 1 << 14,
};

// What a scene object can do. Classes override the callbacks that they need, publicly, and are made known by a
// ComponentClass beside their code.
class Component : public virtual Tracked
{
public:
    ~Component() override;

    SceneObject& Object() const { return *object; }
    const ComponentClassInfo& Class() const { return *info; }

    // A disabled component gets no callbacks but can still be called.
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool enabled);

    // Enabled, and its object active with all its parents.
    bool IsActiveAndEnabled() const;

    // "object name (Class)", for messages.
    std::string ToText() const;

    // Names the fields that designers set and copies take over. Called once a class: always name the same ones.
    virtual void Describe(Fields&) {}

    // An animation has changed described fields, at most once a frame.
    virtual void FieldsAnimated() {}

    // Callbacks

    // Once, when the object is active for the first time.
    virtual void Created() {}

    // Once, just before the first frame or physics step.
    virtual void Started() {}

    // Each time the component begins or ends to be active and enabled, at once.
    virtual void SwitchedOn() {}
    virtual void SwitchedOff() {}

    virtual void Frame() {}
    virtual void PhysicsStep() {}

    // After animation, before drawing.
    virtual void LateFrame() {}

    // After the animation of a layer was worked out, before it is applied.
    virtual void AnimatorIK([[maybe_unused]] int layer) {}

    virtual void CollisionEntered(const Collision&) {}
    virtual void TriggerEntered(Collider&) {}
    virtual void TriggerStayed(Collider&) {}
    virtual void TriggerExited(Collider&) {}

    // The object got this component, another parent or another place among its siblings. Told to inactive objects and
    // templates, too.
    virtual void Rearranged() {}

    virtual void ApplicationPaused([[maybe_unused]] bool paused) {}
    virtual void ApplicationFocused([[maybe_unused]] bool focused) {}

    // Runs a routine's first stretch now and the rest over the next frames. It ends with the object, and when the
    // object is switched off.
    void StartRoutine(Routine routine);
    void StopRoutines();

    // Calls an operation once after some game time, unless the component is destroyed before. A time of 0 is the next
    // frame.
    template <class T>
    void CallLater(float seconds, void (T::*operation)())
    {
        CallLater(seconds, static_cast<T*>(this), operation, false);
    }
    template <class T>
    void CallLaterUnscaled(float seconds, void (T::*operation)())
    {
        CallLater(seconds, static_cast<T*>(this), operation, true);
    }

protected:
    Component() = default;

private:
    friend class CallbackLists;
    friend class ComponentClassInfo;
    friend class Scene;
    friend class SceneObject;
    friend class TreeCopy;

    template <class T>
    void CallLater(float seconds, T* receiver, void (T::*operation)(), bool unscaled);

    // Brings the callbacks in line with what is active and enabled now.
    void Synchronise();
    void SwitchOff();

    SceneObject* object = nullptr;
    const ComponentClassInfo* info = nullptr;
    int frameIndex = -1;
    int stepIndex = -1;
    int lateIndex = -1;
    bool enabled = true;
    bool created = false;
    bool started = false;
    bool waitsForStart = false;
    bool switchedOn = false;
};

#include "Engine/Objects/DelayedCall.h"
