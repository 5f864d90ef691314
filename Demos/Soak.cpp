// The restless player of the demos "Soak" and "Long/Everything".

#include "Bindero/Core/SceneContext.h"
#include "Demos/Bean.h"
#include "Demos/NewPlayer.h"
#include "Engine/Input/Input.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Interface.h"
#include "Engine/Interface/LayoutRect.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Screen.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"

#include <unistd.h>

#include <array>
#include <cmath>
#include <fstream>
#include <optional>
#include <utility>

namespace
{
// Starts the game, then plays at random and now and then turns up elsewhere. Tells each minute how it goes.
class RestlessPlayer final : public Component
{
public:
    void Describe(Fields& fields) override
    {
        fields("start", start)("secondsBetweenPlaces", secondsBetweenPlaces)("corner", corner)("size", size);
        fields("aircraft", aircraft);
    }

    void Created() override
    {
        Scenes::Keep(Object());
        LeaveOutTutorial();
        Scenes::Load("Start");
        nextPlace = start + secondsBetweenPlaces;
    }

    void Frame() override
    {
        const double now = Time::UnscaledNow();
        auto* player = SceneContext::Find<IPlayerManager>();
        if (now < start || !player)
            return;

        if (Time::Scale() == 0.0f)
        {
            LetGo(); // lest a finger meets the way out of the game
            if (now > playedAt + 3.0)
                GoOn(now);
            return;
        }
        playedAt = now;
        for (size_t i = 0; i < fingers.size(); ++i)
            MoveFinger(static_cast<int>(i) + 1, fingers[i], now);
        for (Key& key : keys)
            UseKey(key, now);

        if (now >= nextPlace && IsInCity())
        {
            nextPlace = now + secondsBetweenPlaces;
            GoElsewhere(*player);
        }
        const Vector3 position = player->GetPlayerPosition();
        Watch(position);
        if (now >= nextReport)
        {
            nextReport = now + 60.0;
            Log::Info("{:.0f} s: at {:.1f} {:.1f} {:.1f}, health {:.0f}, {} stars, {} MB", now, position.x, position.y,
                      position.z, player->GetPlayerHP(), Bean<IPoliceManager>().CurrentCriminalStars(), Megabytes());
        }
    }

private:
    struct Finger
    {
        bool isDown = false;
        double until = 0.0;
        Vector2 position, speed;
    };

    struct Key
    {
        const char* name;
        bool isDown = false;
        double until = 0.0;
    };

    void LetGo()
    {
        for (size_t i = 0; i < fingers.size(); ++i)
            if (std::exchange(fingers[i].isDown, false))
                Input::Release(static_cast<int>(i) + 1);
        for (Key& key : keys)
            if (std::exchange(key.isDown, false))
                Input::ReleaseKey(key.name);
    }

    // Leaves menus, offers and advertisements by whichever buttons there are.
    void GoOn(double now)
    {
        constexpr int finger = 9;
        const bool mustPress = std::fmod(now, 1.0) < 0.5;
        if (std::exchange(isLeaving, mustPress) == mustPress)
            return;
        if (!mustPress)
            return Input::Release(finger);
        if (const std::optional<Vector2> place = AnyButton())
            Input::Press(finger, *place);
    }

    // The menu asks before it ends the game or a quest.
    static bool LeavesGame(const Button& button)
    {
        return &button.Object() == Scenes::FindObject("Dialogs/YesNo/Panel/First") &&
               Scenes::FindObject("Screens/Main")->IsActiveInHierarchy();
    }

    // One that is on the screen. The way out of the game is none.
    static std::optional<Vector2> AnyButton()
    {
        std::vector<Vector2> places;
        for (const Button* button : Scenes::FindComponents<Button>())
        {
            const auto corners = button->Object().Get<LayoutRect>()->WorldCorners();
            const Vector3 centre = (corners[0] + corners[2]) * 0.5f;
            const std::vector<SceneObject*> hit = Interface::ElementsAt({centre.x, centre.y});
            if (!hit.empty() && hit.front()->IsBelow(button->Object()) && !LeavesGame(*button))
                places.push_back({centre.x, centre.y});
        }
        if (places.empty())
            return {};
        return places[static_cast<size_t>(Random::Range(0, static_cast<int>(places.size())))];
    }

    // The upper edge, where the game is paused, is left alone.
    static Vector2 AnyPoint()
    {
        return {Random::Value() * static_cast<float>(Screen::Width()),
                Random::Value() * 0.8f * static_cast<float>(Screen::Height())};
    }

    static void MoveFinger(int number, Finger& finger, double now)
    {
        if (now >= finger.until)
        {
            finger.until = now + Random::Range(0.05f, 2.0f);
            finger.isDown = !finger.isDown;
            if (!finger.isDown)
                return Input::Release(number);
            finger.position = AnyPoint();
            finger.speed = (AnyPoint() - finger.position) * Random::Value();
            return Input::Press(number, finger.position);
        }
        if (!finger.isDown)
            return;
        finger.position += finger.speed * Time::UnscaledDelta();
        Input::Move(number, finger.position);
    }

    void UseKey(Key& key, double now)
    {
        if (now < key.until)
            return;
        key.until = now + Random::Range(0.05f, 4.0f);
        if (&key == &keys[EnterKey] && key.isDown)
            key.until = std::max(key.until, staysUntil);
        key.isDown = !key.isDown;
        key.isDown ? Input::PressKey(key.name) : Input::ReleaseKey(key.name);
    }

    // On a street, a roof or in the sea, or beside something to drive or to fly, and gets in.
    void GoElsewhere(IPlayerManager& player)
    {
        const float choice = Random::Value();
        if (choice < 0.2f)
            return GetIn(player, aircraft[static_cast<size_t>(Random::Range(0, static_cast<int>(aircraft.size())))]);
        if (choice < 0.6f)
            if (const std::optional<Vector3> car = FindCar())
                return GetIn(player, *car);
        const Vector3 sky{corner.x + size.x * Random::Value(), 200.0f, corner.y + size.y * Random::Value()};
        RaycastHit hit;
        if (Physics::Raycast(sky, -Vector3::Up, 300.0f, hit, player.GetGroundedLayerMask()))
            player.TeleportPlayer(hit.point + Vector3::Up * 0.2f, Quaternion::Identity, false);
    }

    void GetIn(IPlayerManager& player, const Vector3& place)
    {
        Key& enter = keys[EnterKey];
        Input::ReleaseKey(enter.name);
        enter = {.name = enter.name, .until = Time::UnscaledNow() + 0.5};
        player.TeleportPlayer(place, Quaternion::Identity, false);
        staysUntil = nextPlace - 5.0;
    }

    // Beside the door of one that is parked.
    static std::optional<Vector3> FindCar()
    {
        const auto& traffic = Bean<ITrafficManager>();
        const std::vector<int> cars = traffic.GetParkedCarsForBoarding();
        Vector3 position;
        Quaternion rotation;
        if (cars.empty() || !traffic.GetVehiclePositionAndRotation(
                                cars[Random::Range(0, static_cast<int>(cars.size()))], position, rotation))
            return {};
        return position + rotation * Vector3{-2.0f, 0.2f, 0.0f};
    }

    void Watch(const Vector3& position)
    {
        const bool isInside = position.y > -70.0f && position.y < 1000.0f && // nothing ends a flight straight up
                              position.x > -900.0f && position.x < 1530.0f && std::abs(position.z) < 1470.0f;
        if (!isInside && wasInside)
            Log::Error("The player left the world at {:.1f} {:.1f} {:.1f}", position.x, position.y, position.z);
        wasInside = isInside;
    }

    static long Megabytes()
    {
        long all = 0, resident = 0;
        std::ifstream("/proc/self/statm") >> all >> resident;
        return resident * sysconf(_SC_PAGESIZE) / 1'000'000;
    }

    float start = 5.0f;
    float secondsBetweenPlaces = 40.0f;
    Vector2 corner, size;          // x and z of the ground where the player turns up
    std::vector<Vector3> aircraft; // places beside them, and beside the tank

    std::array<Finger, 3> fingers;
    std::array<Key, 9> keys{{{"W"}, {"A"}, {"S"}, {"D"}, {"Space"}, {"Left Shift"}, {"Left Ctrl"}, {"F"}, {"R"}}};
    static constexpr size_t EnterKey = 7;
    double staysUntil = 0.0; // in what he got into
    double playedAt = 0.0;   // the last time that the game was not paused
    bool isLeaving = false;
    double nextPlace = 0.0;
    double nextReport = 0.0;
    bool wasInside = true;
};
const ComponentClass<RestlessPlayer> componentClass{"RestlessPlayer"};
}
