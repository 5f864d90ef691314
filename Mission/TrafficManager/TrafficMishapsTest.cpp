#include "Mission/Ability/Kick/IKickableManager.h"
#include "Mission/Ability/Rope/IRopeDraggableManager.h"
#include "Mission/Ability/Telekinesis/ITelekinesisReactable.h"
#include "Mission/Aerostat/IAerostatManager.h"
#include "Mission/Jumper/IJumperReactableManager.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/Testing/DriverTest.h"
#include "Mission/UniversalDialing/AerostatAttacher/IAerostatAttacherManager.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/DestroyedVehiclePresenter.h"

#include <algorithm>
#include <limits>

// The player among many cars, on the streets of the city without its houses.
class TrafficMishapsTest : public DriverTest
{
protected:
    TrafficMishapsTest() : DriverTest("", true) { GoToStreet(); }

    void GoToStreet()
    {
        Player().TeleportPlayer({-62, 0.1f, -60}, {}, true);
        world.Run(12.0f);
    }

    // The nearest car of the traffic with somebody in it, -1 for none.
    int FindDrivenCar()
    {
        int nearest = -1;
        float least = std::numeric_limits<float>::max();
        std::vector<int> crew;
        for (const ICarPresenter* car : Scenes::FindComponents<ICarPresenter>())
            if (const float distance = Distance(car->GetPosition(), Player().GetPlayerPosition());
                distance < least && Bean<ITrafficManager>().GetChildrensIds(car->ID(), crew))
            {
                nearest = car->ID();
                least = distance;
            }
        return nearest;
    }

    void StandBeside(int id)
    {
        for (const ICarPresenter* car : Scenes::FindComponents<ICarPresenter>())
            if (car->ID() == id)
            {
                const Vector3 place = car->GetPosition() - car->GetRotation().Right() * 1.8f;
                Player().TeleportPlayer(place, car->GetRotation(), true);
                return;
            }
    }

    // Whoever holds a vehicle is the only one, and knows everybody in it.
    void ExpectOrder()
    {
        const std::vector<IVehicleManager*> owners = SceneContext::Instance().GetBeans<IVehicleManager>();
        std::vector<int> vehicles, known, seated, crew;
        for (const IVehiclePresenter* vehicle : Scenes::FindComponents<IVehiclePresenter>())
        {
            const int id = vehicle->ID();
            vehicles.push_back(id);
            const bool isPlayers = Player().IsCarIDPlayer(id);
            const bool isWreck = dynamic_cast<const DestroyedVehiclePresenter*>(vehicle);
            const auto isOwner = [id](const auto* owner) { return owner->IsContainsParentId(id); };
            EXPECT_EQ(std::ranges::count_if(owners, isOwner), isPlayers || isWreck ? 0 : 1) << id;
            for (const auto* body : vehicle->GetRootGameObject().GetAllInChildren<TransportNPCPresenter>())
                if (!isPlayers) // he may still be pulling them out
                    seated.push_back(body->ID());
            if (const auto owner = std::ranges::find_if(owners, isOwner);
                owner != owners.end() && (*owner)->GetChildrensIds(id, crew))
                known.insert(known.end(), crew.begin(), crew.end());
        }
        std::ranges::sort(vehicles);
        EXPECT_EQ(std::ranges::adjacent_find(vehicles), vehicles.end()) << "two bodies for one vehicle";
        std::ranges::sort(known);
        std::ranges::sort(seated);
        EXPECT_EQ(known, seated);
    }
};

TEST_F(TrafficMishapsTest, LeaveEveryVehicleToOneOwner)
{
    auto& dialer = Bean<IUniversalDialer>();
    for (int course = 0; course < 10; ++course)
    {
        SCOPED_TRACE(course);
        RandomGenerator random(course);
        const int id = FindDrivenCar();
        const std::function<void()> mishaps[] = {
            [&] { PressInteract(); },
            [&]
            {
                StandBeside(id);
                PressInteract();
            },
            [&] { Hold(InputType::VerticalMove, 1.0f); },
            [&] { Hit(id, 40.0f); },
            [&] { Hit(id, 3000.0f); },
            [&] { Player().CallDie(); },
            [&] { GoToStreet(); },
            [&] { KnockPlayerDown(); },
            [&] { dialer.Dial<IKickableManager>(id).Kick(id, 5, 9000, Player().GetPlayerPosition(), Vector3::Up); },
            [&] { dialer.Dial<IRopeDraggableManager>(id).Drag(id, Vector3::Up, 8); },
            [&] {
                dialer.Dial<ITelekinesisReactable>(id).Grab(id, {0, 8, 0});
            },
            [&] { dialer.Dial<ITelekinesisReactable>(id).GrabEnd(id); },
            [&] {
                dialer.Dial<IJumperReactableManager>(id).ApplyJumperForce(id, {0, 7, 3});
            },
            [&] { dialer.Dial<IAerostatAttacherManager>(id).AttachAerostat(id, Player().GetPlayerPosition()); },
            [&] { Bean<IAerostatManager>().ForceBlow(id); },
            [&]
            {
                dialer.Dial<IExplodableManager>(id).Explode(id, Player().GetPlayerID(), {}, Vector3::Up, 30,
                                                            DamageType::Fire, 9000, ForceMode::Impulse);
            },
        };
        StandBeside(id);
        for (int i = 0; i < 8; ++i)
        {
            mishaps[random.Range(0, static_cast<int>(std::size(mishaps)))]();
            ExpectOrder();
            world.Run(random.Range(0.0f, 2.0f));
            ExpectOrder();
        }
        Hold(InputType::VerticalMove, 0.0f);
    }
}

// The player in a car on the wrong side of a street, and one that comes towards him.
TEST_F(DriverTest, OthersBrakeAndMakeWayForWhoeverComesTowardsThem)
{
    constexpr float lane = -61.85f; // on which one drives south
    Player().TeleportPlayer({lane - 1.6f, 0.1f, -100.0f}, {}, true);
    Park("Vehicle/Car/Cadilo", {}, {lane, 0.0f, -100.0f});
    GetIn();
    const int id = Park("Vehicle/Car/Cadilo", {"NPC/SimpleMan1"}, {lane, 0.0f, -52.0f});
    auto& traffic = Bean<ITrafficManager>();
    const std::shared_ptr<VehicleStatus> status = traffic.RemoveVehicleControl(id);
    status->lastWorldRotation = Quaternion::Euler(0.0f, 180.0f, 0.0f);
    status->lastVelocity = {0.0f, 0.0f, -10.0f};
    traffic.AddVehicleControl(status);

    Hold(InputType::VerticalMove, 1.0f);
    Vector3 place, before;
    Quaternion rotation;
    traffic.GetVehiclePositionAndRotation(id, place, rotation);
    float speed = 10.0f;
    while (traffic.IsContainsParentId(id) && place.z - Player().GetPlayerPosition().z > 8.0f)
    {
        before = place;
        world.Run(0.1f);
        traffic.GetVehiclePositionAndRotation(id, place, rotation);
        speed = Distance(before, place) / 0.1f;
    }
    EXPECT_LT(speed, 6.0f);
    EXPECT_LT(place.x, lane - 0.5f);
}
