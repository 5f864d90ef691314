/*
 * Keeps the components that want regular calls in three lists shared by all scenes, and a queue of
 * those still to be started. Each component stores its place in each list, so it can be taken out
 * without a search. Removal only empties the slot, which keeps places valid while a round is
 * running; the round closes the gaps at its end.
 */
#include "Engine/Objects/CallbackLists.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Objects/Scene.h"

CallbackLists::List CallbackLists::frame;
CallbackLists::List CallbackLists::step;
CallbackLists::List CallbackLists::late;

void CallbackLists::Insert(List& list, Component& component, int Component::*index)
{
    component.*index = static_cast<int>(list.components.size());
    list.components.push_back(&component);
}

void CallbackLists::Erase(List& list, Component& component, int Component::*index)
{
    // A negative index means not in this list, so removing twice does no harm, as when a component
    // is switched off and then destroyed.
    if (component.*index < 0)
        return;
    list.components[component.*index] = nullptr;
    ++list.removed;
    component.*index = -1;
}

void CallbackLists::Add(Component& component)
{
    const ComponentClassInfo& info = component.Class();
    // waitsForStart keeps a component that is switched off and on again before its start from
    // being queued twice.
    if (info.Has(Callback::Started) && !component.started && !component.waitsForStart)
    {
        component.waitsForStart = true;
        starts.push_back(&component);
    }
    if (info.Has(Callback::Frame))
        Insert(frame, component, &Component::frameIndex);
    if (info.Has(Callback::PhysicsStep))
        Insert(step, component, &Component::stepIndex);
    if (info.Has(Callback::LateFrame))
        Insert(late, component, &Component::lateIndex);
}

void CallbackLists::Remove(Component& component)
{
    Erase(frame, component, &Component::frameIndex);
    Erase(step, component, &Component::stepIndex);
    Erase(late, component, &Component::lateIndex);
}

void CallbackLists::RunStarts()
{
    // A start may switch on others, which then start in the same round.
    for (size_t i = 0; i < starts.size(); ++i)
    {
        Component* component = starts[i].Get();
        if (!component)
            continue;
        component->waitsForStart = false;
        // One that was switched off meanwhile is dropped here; Add queues it again when it is
        // switched on.
        if (!component->switchedOn || component->started || component->Object().GetScene()->AreCallbacksHeld())
            continue;
        // Set before the call, so switching off and on within Started does not queue it again.
        component->started = true;
        Guarded(*component, "Started", [&] { component->Started(); });
    }
    starts.clear();
}

template <class Call>
void CallbackLists::Run(List& list, int Component::*index, const char* name, Call call)
{
    // Components that are switched on meanwhile have their first turn in the next round.
    const size_t count = list.components.size();
    // The try block surrounds the whole inner loop rather than each call. After an exception, i
    // still points at the component that threw, and the outer loop goes on behind it.
    for (size_t i = 0; i < count;)
    {
        try
        {
            for (; i < count; ++i)
                if (Component* component = list.components[i])
                    call(*component);
        }
        catch (...)
        {
            // The component may have been removed before it threw, and then only the callback's
            // name can be reported.
            if (list.components[i])
                ReportException(*list.components[i], name);
            else
                ReportException(name);
            ++i;
        }
    }

    if (list.removed == 0)
        return;
    // Moves the rest forward in the same order and corrects their indices: from A, none, C the
    // list becomes A, C, and C's index goes from 2 to 1.
    size_t kept = 0;
    for (Component* component : list.components)
        if (component)
        {
            component->*index = static_cast<int>(kept);
            list.components[kept++] = component;
        }
    list.components.resize(kept);
    list.removed = 0;
}

void CallbackLists::RunFrame()
{
    Run(frame, &Component::frameIndex, "Frame", [](Component& component) { component.Frame(); });
}

void CallbackLists::RunPhysicsStep()
{
    Run(step, &Component::stepIndex, "PhysicsStep", [](Component& component) { component.PhysicsStep(); });
}

void CallbackLists::RunLateFrame()
{
    RunStarts(); // of what was switched on in this frame
    Run(late, &Component::lateIndex, "LateFrame", [](Component& component) { component.LateFrame(); });
}
