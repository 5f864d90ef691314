#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Objects/Delegate.h"

#include <concepts>

// Event types are empty classes that are never made: they only name an event. Each family has a root class that derives
// from this one.
class BaseEvent
{
protected:
    BaseEvent() = default;
};

// How long a listener stays.
NAMED_ENUM(EventContextType,
           Scene = 0,  // until the next scene unload, where the channel cleans up
           Global = 1) // until it is removed

// 0, 1, 2, ... for the events of one family.
template <class T>
inline int eventCount = 0;
template <class T, std::derived_from<T> Event>
inline const int eventNumber = eventCount<T> ++;

// What the owner of an event family offers to listeners: T is the root class of the family, TS the record that is
// passed along.
template <std::derived_from<BaseEvent> T, class TS>
class IEventController
{
public:
    using Family = T;
    using Parametrs = TS;
    using Listener = Delegate<const TS&>;

    virtual ~IEventController() = default;

    // A listener is added once for each event and context. Only exactly this event reaches it.
    template <std::derived_from<T> Event, class Receiver, class Class>
    void AddListener(Receiver* receiver, void (Class::*action)(const TS&),
                     EventContextType context = EventContextType::Scene)
    {
        AddListener(eventNumber<T, Event>, Listener(receiver, action), context);
    }

    template <std::derived_from<T> Event, class Receiver, class Class>
    void RemoveListener(Receiver* receiver, void (Class::*action)(const TS&),
                        EventContextType context = EventContextType::Scene)
    {
        RemoveListener(eventNumber<T, Event>, Listener(receiver, action), context);
    }

    virtual void AddListener(int event, const Listener& action, EventContextType context) = 0;
    virtual void RemoveListener(int event, const Listener& action, EventContextType context) = 0;
};
