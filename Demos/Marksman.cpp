// Measures whether shots find whom the player means.

#include "Demos/Bean.h"
#include "Demos/TakeWeapon.h"
#include "Engine/Input/Input.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"

#include <fmt/format.h>

#include <utility>

namespace
{
// Shoots by the player's controls at an enemy after the other. Only far ones get a tap first, which turns the view.
class Marksman final : public Component
{
public:
    void Describe(Fields& fields) override
    {
        fields("at", at)("seconds", seconds)("weapons", weapons)("places", places);
    }

    void Frame() override
    {
        if (Time::UnscaledNow() < at || next == weapons.size() * places.size())
            return;
        if (enemy == -1)
            return Begin();
        const double passed = Time::Now() - beginning;
        if (places[next % places.size()].z > 20.0f && passed > 0.2 && !std::exchange(hasTapped, true))
        {
            const Vector3 head = Object().ToWorldPoint(places[next % places.size()]) + Vector3::Up * 1.4f;
            const Vector3 point = Bean<ICameraManager>().WorldToScreenPoint(head);
            Input::Press(0, {point.x, point.y});
            Input::Release(0);
        }
        if (passed > 0.8 && !std::exchange(isShooting, true))
        {
            loaded = Bean<IInventoryManager>().GetTotalAmmo() + Bean<IInventoryManager>().GetLoadedAmmo();
            Input::PressKey("Left Ctrl");
        }
        if (const bool isDown = !Bean<INPCManager>().IsNPCAllRight(enemy); isDown || passed > 0.8 + seconds)
            End(isDown);
    }

private:
    void Begin()
    {
        auto& player = Bean<IPlayerManager>();
        player.FreezeHp(true);
        Bean<IPoliceManager>().ToggleFreezeCriminalPoints(true);
        player.TeleportPlayer(Object().Position(), Object().Rotation(), true);
        TakeWeapon(weapons[next / places.size()]);
        const Vector3 place = Object().ToWorldPoint(places[next % places.size()]);
        enemy = Bean<INPCManager>().SpawnSmartNPC("NPC/Boxer1", place, Object().Rotation());
        Bean<INPCManager>().SetNPCBehaviour(enemy, NPCBehaviourType::Frozen);
        Bean<INPCManager>().SetNPCCurrentHP(enemy, 1.0f); // down at the first hit, however weak at that distance
        beginning = Time::Now();
    }

    void End(bool isDown)
    {
        const int left = Bean<IInventoryManager>().GetTotalAmmo() + Bean<IInventoryManager>().GetLoadedAmmo();
        const Vector3& place = places[next % places.size()];
        const std::string shots = fmt::format("{}, {:.1f} m ahead, {:.1f} m aside: {} rounds",
                                              weapons[next / places.size()], place.z, place.x, loaded - left);
        isDown ? Log::Info("Down by {}", shots) : Log::Error("Missed by {}", shots);
        Input::ReleaseKey("Left Ctrl");
        Bean<INPCManager>().RemoveAllNotQuestActorNPC();
        isShooting = hasTapped = false;
        enemy = -1;
        ++next;
    }

    // Set by designers
    float at = 5.0f;      // seconds of real time since the start
    float seconds = 3.0f; // for each enemy
    std::vector<std::string> weapons;
    std::vector<Vector3> places; // of the enemy, as the player sees it

    size_t next = 0;
    int enemy = -1;
    int loaded = 0;
    bool hasTapped = false;
    bool isShooting = false;
    double beginning = 0.0;
};
const ComponentClass<Marksman> componentClass{"Marksman"};
}
