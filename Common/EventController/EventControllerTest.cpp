/*
 * Checks the order, the lifetime and the failures of listeners. Guests write their name and the
 * room of the event to one shared list. Open raises an event and returns what was written, so an
 * expected list such as "B1", "A1" shows who was called and in which order.
 */
#include "Common/EventController/EventController.h"
#include "Engine/Log/Log.h"

#include <gmock/gmock.h>

#include <functional>
#include <string>

using testing::ElementsAre;

namespace
{
class DoorEvent : public BaseEvent
{
};
class OpenEvent : public DoorEvent
{
};
class ShutEvent : public DoorEvent
{
};
struct DoorEventParametrs
{
    std::string room;
};
using Door = EventController<DoorEvent, DoorEventParametrs>;
constexpr auto Global = EventContextType::Global;
constexpr auto SceneOnly = EventContextType::Scene;

class Guest : public Tracked
{
public:
    explicit Guest(std::string name, std::function<void()> reaction = {}) : name(std::move(name)), reaction(reaction) {}
    void OnDoor(const DoorEventParametrs& parametrs)
    {
        heard.push_back(name + parametrs.room);
        if (reaction)
            reaction();
    }
    // Shared by all guests, since the order between them is what the tests compare.
    static inline std::vector<std::string> heard;
    std::string name;
    std::function<void()> reaction;
};

class EventControllerTest : public testing::Test
{
protected:
    EventControllerTest() { Guest::heard.clear(); }

    std::vector<std::string> Open(const std::string& room = "")
    {
        // Emptied first, so that the result holds this event alone.
        Guest::heard.clear();
        door.RaiseEvent<OpenEvent>({room});
        return Guest::heard;
    }
    void Add(Guest& guest, EventContextType context = SceneOnly)
    {
        door.AddListener<OpenEvent>(&guest, &Guest::OnDoor, context);
    }
    void Remove(Guest& guest, EventContextType context = SceneOnly)
    {
        door.RemoveListener<OpenEvent>(&guest, &Guest::OnDoor, context);
    }

    Door door;
    Guest a{"A"}, b{"B"}, c{"C"}, d{"D"};
};
}

TEST_F(EventControllerTest, TheSceneHearsFirstAndTheLatestListenerBeforeTheOthers)
{
    Add(a);
    Add(b);
    // The same listener in the same context is not added again, so B is heard once.
    Add(b);
    Add(c, Global);
    Add(d, Global);
    Add(a, Global);
    door.AddListener<DoorEvent>(&a, &Guest::OnDoor);
    door.AddListener<ShutEvent>(&b, &Guest::OnDoor);
    // The scene list holds A, B and the global one C, D, A; each is read from its end. A is heard
    // twice because the contexts are separate lists, and the listeners of DoorEvent and ShutEvent
    // stay silent.
    EXPECT_THAT(Open("1"), ElementsAre("B1", "A1", "A1", "D1", "C1"));

    Remove(c); // it listens in the other context
    // Takes A from the scene list only; its global entry still answers below.
    Remove(a);
    EXPECT_THAT(Open(), ElementsAre("B", "A", "D", "C"));
}

TEST_F(EventControllerTest, ListenersMayChangeTheListWhileItIsCalled)
{
    Guest late{"Late"};
    Guest busy{"Busy", [&]
               {
                   Remove(busy);
                   Remove(a);
                   Add(late);
                   Add(d, Global);
               }};
    Add(a);
    Add(b);
    Add(busy);
    Add(c);
    // C at index 3 is called before Busy at 2. Busy leaves gaps at its own place and at A's, and
    // Late lands behind the place already reached. D is in time, because the size of the global
    // list is read only when its turn comes.
    EXPECT_THAT(Open(), ElementsAre("C", "Busy", "B", "D"));
    EXPECT_THAT(Open(), ElementsAre("Late", "C", "B", "D"));
}

TEST_F(EventControllerTest, AnExceptionEndsTheCallAndReachesTheCaller)
{
    Guest careless{"Careless", [] { throw std::runtime_error("dropped the key"); }};
    Add(a);
    Add(careless);
    EXPECT_THROW(Open(), std::runtime_error);
    // A was added earlier and so would come later, which the exception prevents.
    EXPECT_THAT(Guest::heard, ElementsAre("Careless"));
    Remove(careless);
    EXPECT_THAT(Open(), ElementsAre("A"));
}

TEST_F(EventControllerTest, WhatHasHappenedIsToldToAllThoughOneFails)
{
    Guest careless{"Careless", [] { throw std::runtime_error("dropped the key"); }};
    Add(a);
    Add(careless);
    Add(b, Global);
    std::string error;
    Log::SetListener([&](Log::Level, std::string_view line) { return error = line, false; });
    door.TellEach<OpenEvent>({});
    // The log listener writes to a local string, so it has to be taken off before the test ends.
    Log::SetListener(nullptr);
    EXPECT_THAT(Guest::heard, ElementsAre("Careless", "A", "B"));
    EXPECT_THAT(error, testing::EndsWith("OpenEvent: dropped the key"));
}

TEST_F(EventControllerTest, DestroyedListenersAreForgotten)
{
    Add(a, Global);
    {
        // Dies at the end of the block without being removed, so its entry is still in the list
        // when the event is raised.
        Guest gone{"Gone"};
        Add(gone, Global);
    }
    EXPECT_THAT(Open(), ElementsAre("A"));
}

TEST_F(EventControllerTest, ASceneUnloadDropsTheListenersOfScenes)
{
    EventController<SceneEvent, SceneEventParametrs> scenes;
    // The scene channel listens to its own event, and so drops its own scene listeners too.
    scenes.SubscribeOnSceneUnload(scenes);
    door.SubscribeOnSceneUnload(scenes);
    {
        // Destroyed while its subscription is still in the channel; the unload below has to pass
        // over it.
        Door passing;
        passing.SubscribeOnSceneUnload(scenes);
    }
    Add(a);
    Add(b, Global);

    // Listeners of the scene hear of its unload before they are dropped.
    struct Actor
    {
        void OnUnload(const SceneEventParametrs&) { door->RaiseEvent<OpenEvent>({"!"}), ++unloads; }
        Door* door;
        int unloads = 0;
    } actor{&door};
    scenes.AddListener<UnloadSceneEvent>(&actor, &Actor::OnUnload);
    scenes.RaiseEvent<UnloadSceneEvent>({});
    // The actor listens in the scene context and is called first, so A still hears it; the global
    // listener that empties the door's scene list follows.
    EXPECT_THAT(Guest::heard, ElementsAre("A!", "B!"));
    EXPECT_THAT(Open(), ElementsAre("B"));
    scenes.RaiseEvent<UnloadSceneEvent>({});
    // The first unload dropped the actor from the channel, so the second doesn't reach it.
    EXPECT_EQ(actor.unloads, 1);
}
