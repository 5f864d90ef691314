#include "Mission/SpecialVehicle/ISpecialVehicleManager.h"

#include "Mission/Aerostat/IAerostatManager.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/UniversalDialing/AerostatAttacher/IAerostatAttacherManager.h"
#include "Mission/Vehicle/Aircraft/AircraftStatus.h"
#include "Mission/Vehicle/Helicopter/HelicopterStatus.h"
#include "Mission/Vehicle/Tank/TankStatus.h"
#include "Mission/Vehicle/VehicleInfo.h"

#include <cfloat>

namespace
{
class SpecialVehicleTest : public MissionTest
{
protected:
    // Its ID, -1 when the place was taken.
    int Spawn(const std::string& name, const Vector3& position)
    {
        SceneObject& place = SceneObject::Create("Place");
        place.SetPosition(position);
        const int before = HighestId();
        vehicles.SpawnSpecialVehicle("Vehicle/Special/" + name, place);
        const int id = HighestId();
        return id == before ? -1 : id;
    }

    int HighestId() const
    {
        int highest = -1;
        for (int id = 0; id < 3000; ++id)
            if (vehicles.IsContainsParentId(id))
                highest = id;
        return highest;
    }

    Vector3 PositionOf(int id) const
    {
        Vector3 position;
        Quaternion rotation;
        EXPECT_TRUE(vehicles.GetVehiclePositionAndRotation(id, position, rotation));
        return position;
    }

    void Hit(int id, float damage)
    {
        Bean<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit(
            {.ownerId = id, .otherId = Player().GetPlayerID(), .damage = damage});
    }

    ISpecialVehicleManager& vehicles = Bean<ISpecialVehicleManager>();
};
}

TEST_F(SpecialVehicleTest, EachKindWaitsAndChangesHandsAsItIs)
{
    const Vector3 place{20.0f, 0.1f, 20.0f};
    for (const char* name : {"Tank", "HelicopterShark", "Aircraft"})
    {
        SCOPED_TRACE(name);
        const int id = Spawn(name, place);
        ASSERT_NE(id, -1);
        EXPECT_EQ(Spawn(name, place), -1) << "the place is taken";
        world.Run(2.0f);
        EXPECT_LT(Distance(PositionOf(id), place), 0.3f);
        EXPECT_TRUE(vehicles.IsPlayerCanGetInVehicle(id));

        Hit(id, 100.0f);
        const std::shared_ptr<VehicleStatus> status = vehicles.RemoveVehicleControl(id);
        EXPECT_FALSE(vehicles.IsContainsParentId(id));
        EXPECT_NEAR(status->currentHealth, static_cast<float>(status->info->defaultHealth) - 100.0f, 10.0f);
        status->lastWorldPosition = place + Vector3::Right * 15.0f;
        vehicles.AddVehicleControl(status);
        EXPECT_EQ(vehicles.GetSpecialVehicleStatus(id), status);
        EXPECT_NEAR(PositionOf(id).x, place.x + 15.0f, 0.1f);
        EXPECT_TRUE(vehicles.ForcedRemoveObjectByID(id));
        world.Run(0.1f);
    }
}

TEST_F(SpecialVehicleTest, RotorsOfALeftHelicopterRunDown)
{
    const int id = Spawn("HelicopterShark", {20.0f, 0.1f, 20.0f});
    const auto status = std::dynamic_pointer_cast<HelicopterStatus>(vehicles.RemoveVehicleControl(id));
    status->engineForce = 3.0f;
    vehicles.AddVehicleControl(status);
    EXPECT_NE(status->engineSoundID, -1);
    world.Run(2.0f);
    EXPECT_NE(status->engineSoundID, -1);
    world.Run(1.5f);
    EXPECT_EQ(status->engineSoundID, -1);
}

TEST_F(SpecialVehicleTest, OneDiesOnceWhateverHappensToIt)
{
    const int id = Spawn("Aircraft", {20.0f, 0.1f, 20.0f});
    world.Run(0.5f);
    Bean<IUniversalDialer>().Dial<IAerostatAttacherManager>(id).AttachAerostat(id, PositionOf(id) + Vector3::Up);
    const std::shared_ptr<VehicleStatus> status = vehicles.GetSpecialVehicleStatus(id);
    EXPECT_FALSE(status->aerostatController) << "balloons don't lift these";

    Hit(id, 100'000.0f);
    EXPECT_TRUE(status->isDead);
    EXPECT_FALSE(vehicles.IsContainsParentId(id));
    Hit(id, 100'000.0f);
    world.Run(1.0f);

    EXPECT_THROW(vehicles.Explode(id, -1, {}, Vector3::Up, 10.0f, DamageType::Fire, 10.0f, ForceMode::Impulse),
                 std::invalid_argument);
    float distance = 0.0f;
    EXPECT_FALSE(vehicles.GetDistance(id, {}, distance));
    EXPECT_EQ(distance, FLT_MAX);
}

TEST_F(SpecialVehicleTest, WhatIsFarAwayGoesOneByOne)
{
    const int first = Spawn("Tank", {20.0f, 0.1f, 20.0f});
    const int second = Spawn("Tank", {20.0f, 0.1f, 40.0f});
    for (int id : {first, second})
    {
        const std::shared_ptr<VehicleStatus> status = vehicles.RemoveVehicleControl(id);
        status->lastWorldPosition = {400.0f, 0.1f, 20.0f * static_cast<float>(id - first)};
        vehicles.AddVehicleControl(status);
    }
    world.RunFrame(0.02f);
    world.RunFrame(0.02f);
    EXPECT_NE(vehicles.IsContainsParentId(first), vehicles.IsContainsParentId(second));
    world.Run(0.2f);
    EXPECT_FALSE(vehicles.IsContainsParentId(second));
}
