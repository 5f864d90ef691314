#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectType.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/ParticleSystem.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/Testing/DriverTest.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Vehicle/VehicleStatus.h"

namespace
{
// A car with an AI driver stands beside the player.
class VehicleStatusEffectsTest : public DriverTest
{
protected:
    VehicleStatusEffectsTest()
    {
        id = Cars().SpawnSmartCar("Vehicle/Car/Cadilo", {"NPC/SimpleMan1"}, {1.6f, 0.1f, 0.0f}, {}, -1.0f);
        Cars().SetCarBehaviour(id, CarBehaviourType::None);
        world.Run(0.5f);
    }

    ISmartCarManager& Cars() { return Bean<ISmartCarManager>(); }
    Vector3 Place()
    {
        for (const IVehiclePresenter* vehicle : Scenes::FindComponents<IVehiclePresenter>())
            if (vehicle->ID() == id)
                return vehicle->GetPosition();
        throw std::logic_error("The car is gone");
    }
    void Add(std::string_view effect) { Bean<IStatusEffectManager>().AddStatus(effect, id, -1, Place() + Vector3::Up); }

    std::vector<Vector3> Fires()
    {
        std::vector<Vector3> places;
        for (const ParticleSystem* particles : Scenes::FindComponents<ParticleSystem>())
            if (particles->IsPlaying() && particles->Object().Name() == "Flames")
                places.push_back(particles->Object().Position());
        return places;
    }

    int id = -1;
};
}

TEST_F(VehicleStatusEffectsTest, TheFireGoesWithItsCarFromHandToHand)
{
    const auto expectFire = [this](const char* when)
    {
        Add(StatusEffectType::Flame); // keeps it burning
        world.Run(0.6f);
        const std::vector<Vector3> fires = Fires();
        ASSERT_EQ(fires.size(), 1u) << when;
        EXPECT_LT(Distance(fires.front(), Place()), 2.0f) << when;
    };
    expectFire("with its driver");
    GetIn();
    expectFire("with the player");
    Drive(1.0f, 2.5f);
    Add(StatusEffectType::Flame);
    Drive(0.0f, 0.1f);
    PressInteract();
    RunUntil([this] { return IsOnFoot(); });
    expectFire("left alone elsewhere");
    world.Run(6.0f);
    EXPECT_TRUE(Fires().empty());
}

TEST_F(VehicleStatusEffectsTest, CarAndCrewFreezeAndThaw)
{
    const std::shared_ptr<VehicleStatus> status = Cars().RemoveVehicleControl(id);
    Cars().AddVehicleControl(status);
    Cars().SetCarBehaviour(id, CarBehaviourType::None);
    Add(StatusEffectType::Freeze);
    world.Run(2.0f);
    EXPECT_GT(status->FreezeAmount(), 0.5f);
    EXPECT_GT(status->npcStatus[0]->FreezeAmount(), 0.5f);
    world.Run(12.0f);
    EXPECT_EQ(status->FreezeAmount(), 0.0f);
    EXPECT_EQ(status->npcStatus[0]->FreezeAmount(), 0.0f);
}

TEST_F(VehicleStatusEffectsTest, ADancingCarHops)
{
    const float ground = Place().y;
    Add(StatusEffectType::Dance);
    float highest = ground;
    for (int i = 0; i < 60; ++i)
    {
        world.RunFrame(1.0f / 60.0f);
        highest = std::max(highest, Place().y);
    }
    EXPECT_GT(highest, ground + 0.08f);
    world.Run(9.0f);
    EXPECT_NEAR(Place().y, ground, 0.03f);
}
