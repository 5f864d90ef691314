#pragma once

#include "Common/EventController/IEventController.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Global/LoadScene/SceneEvents.h"

#include <algorithm>
#include <array>
#include <vector>

// The events of one family: keeps the listeners and calls them. Beans that raise events have it from EventOwner.
template <std::derived_from<BaseEvent> T, class TS>
class EventController final : public IEventController<T, TS>, public Tracked
{
public:
    using Listener = typename IEventController<T, TS>::Listener;
    using IEventController<T, TS>::AddListener;
    using IEventController<T, TS>::RemoveListener;

    // From now on each scene unload drops the listeners of the Scene context. Owners call it in PostResolved.
    void SubscribeOnSceneUnload(IEventController<SceneEvent, SceneEventParametrs>& loadSceneManager)
    {
        loadSceneManager.AddListener<UnloadSceneEvent>(this, &EventController::OnSceneUnload, EventContextType::Global);
    }

    // Calls the listeners of exactly this event: Scene before Global, in each the latest first. Listeners may be added
    // and removed meanwhile; one that is added to the list under way waits for the next event. An exception of a
    // listener ends the call and reaches the caller.
    template <std::derived_from<T> Event>
    void RaiseEvent(const TS& eventParametrs)
    {
        VisitListeners<Event>([&](const Listener& listener) { listener(eventParametrs); });
    }

    // The same for what has happened and can't be taken back, such as a loaded scene: an exception is logged, and the
    // other listeners hear of it all the same.
    template <std::derived_from<T> Event>
    void TellEach(const TS& eventParametrs)
    {
        VisitListeners<Event>([&](const Listener& listener)
                              { Guarded(TypeName<Event>(), [&] { listener(eventParametrs); }); });
    }

    void AddListener(int event, const Listener& action, EventContextType context) override
    {
        Listeners& listeners = events[event][static_cast<int>(context)];
        if (raisesUnderWay == 0)
            DropGaps(listeners);
        if (std::find(listeners.begin(), listeners.end(), action) == listeners.end())
            listeners.push_back(action);
    }

    void RemoveListener(int event, const Listener& action, EventContextType context) override
    {
        Listeners& listeners = events[event][static_cast<int>(context)];
        const auto place = std::find(listeners.begin(), listeners.end(), action);
        if (place == listeners.end())
            return;
        *place = {};
    }

private:
    using Listeners = std::vector<Listener>;

    struct Raise
    {
        explicit Raise(EventController& controller) : controller(controller) { ++controller.raisesUnderWay; }
        ~Raise() { --controller.raisesUnderWay; }
        EventController& controller;
    };

    template <class Event, class Visit>
    void VisitListeners(Visit visit)
    {
        const Raise raise(*this);
        for (Listeners& listeners : events[eventNumber<T, Event>])
            for (size_t i = listeners.size(); i-- > 0;)
                visit(listeners[i]);
    }

    // Removed listeners leave gaps, so that a raise under way finds the others at their places.
    static void DropGaps(Listeners& listeners)
    {
        std::erase_if(listeners, [](const Listener& listener) { return !listener.IsAlive(); });
    }

    void OnSceneUnload(const SceneEventParametrs&)
    {
        for (auto& contexts : events)
            for (Listener& listener : contexts[static_cast<int>(EventContextType::Scene)])
                listener = {};
    }

    std::vector<std::array<Listeners, 2>> events{static_cast<size_t>(eventCount<T>)};
    int raisesUnderWay = 0;
};

// Base of a bean whose interface offers the events of one family:
//
//     class StorageManager final : public Component, public EventOwner<IStorageManager>
//     ...
//     eventController.RaiseEvent<StorageChangeCountEvent>({itemId, oldValue, newValue});
template <class Interface>
class EventOwner : public Interface
{
public:
    using Interface::AddListener;
    using Interface::RemoveListener;
    using typename Interface::Listener;

    void AddListener(int event, const Listener& action, EventContextType context) override
    {
        eventController.AddListener(event, action, context);
    }

    void RemoveListener(int event, const Listener& action, EventContextType context) override
    {
        eventController.RemoveListener(event, action, context);
    }

protected:
    EventController<typename Interface::Family, typename Interface::Parametrs> eventController;
};
