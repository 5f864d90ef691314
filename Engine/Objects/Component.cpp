/*
 * Turns the state of a component and its object into callbacks. Synchronise compares whether the
 * component should be on with whether it is, and calls Created, SwitchedOn or SwitchedOff
 * accordingly, so it can be called again at any change.
 */
#include "Engine/Objects/Component.h"

#include "Engine/Objects/CallbackLists.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Objects/Routine.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Objects/SceneObject.h"

Component::~Component()
{
    CallbackLists::Remove(*this);
}

bool Component::IsActiveAndEnabled() const
{
    return enabled && object->IsActiveInHierarchy();
}

void Component::SetEnabled(bool newEnabled)
{
    if (enabled == newEnabled)
        return;
    enabled = newEnabled;
    Synchronise();
}

std::string Component::ToText() const
{
    // Works without an object too, showing "-" for its place.
    return (object ? object->PlaceName() : std::string("-")) + " (" + info->Name() + ")";
}

void Component::Synchronise()
{
    const bool active = object->IsActiveInHierarchy();
    // While callbacks are held only switching on is put off; switching off still goes through.
    if (active && !switchedOn && object->GetScene()->AreCallbacksHeld())
        return;
    if (active && !created)
    {
        // Set before the callback, so the repeated call below passes this block. Created needs
        // only an active object, even if the component is disabled.
        created = true;
        if (info->Has(Callback::Created))
            Guarded(*this, "Created", [&] { Created(); });
        // The callback may have changed anything, its own object included.
        return Synchronise();
    }

    const bool on = active && enabled;
    if (on == switchedOn)
        return;
    if (!on)
        return SwitchOff();

    // Set before the callbacks, so that SwitchedOn may disable its own component and gets a proper
    // SwitchOff.
    switchedOn = true;
    CallbackLists::Add(*this);
    if (info->Has(Callback::SwitchedOn))
        Guarded(*this, "SwitchedOn", [&] { SwitchedOn(); });
}

void Component::SwitchOff()
{
    if (!switchedOn)
        return;
    switchedOn = false;
    CallbackLists::Remove(*this);
    // Disabling only the component leaves its routines running.
    if (!object->IsActiveInHierarchy())
        Routines::Stop(*this); // at once: the object may be on again before the next round
    if (info->Has(Callback::SwitchedOff))
        Guarded(*this, "SwitchedOff", [&] { SwitchedOff(); });
}

void Component::StartRoutine(Routine routine)
{
    Routines::Start(*this, std::move(routine));
}

void Component::StopRoutines()
{
    Routines::Stop(*this);
}
