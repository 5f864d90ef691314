#include "Engine/Physics/Collider.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/Actor/FlyActor/IFlyPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/SwimmingActor/ISwimmingPlayerActor.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
constexpr Vector3 Lake{0.0f, 33.5f, 250.0f};
constexpr Vector3 Pond{0.0f, 103.5f, -250.0f}; // both just below the surface

class SwimmingPlayerActorTest : public MissionTest
{
protected:
    SwimmingPlayerActorTest()
        : MissionTest(R"(, {"name": "Water", "WaterHelper": {"bounds": ["Lake", "Pond"]}},
            {"name": "Lake", "SimpleWaterBounds": {"center": [0, 25, 250], "size": [200, 20, 200]}},
            {"name": "Pond", "SimpleWaterBounds": {"center": [0, 95, -250], "size": [200, 20, 200]}})")
    {
    }

    void SwimIn(const Vector3& water)
    {
        Player().TeleportPlayer(water, {}, true);
        world.Run(1.0f);
        ASSERT_EQ(Bean<ICurrentActorProcessor>().GetCurrentActor(), &Bean<ISwimmingPlayerActor>());
        EXPECT_NEAR(Player().GetPlayerPosition().y, water.y, 0.2f);
    }

    struct Way
    {
        float length, stamina;
    };
    Way SwimForSeconds(float seconds)
    {
        Hold(InputType::VerticalMove, 1.0f);
        world.Run(3.0f);
        const Vector3 start = Player().GetPlayerPosition();
        const float stamina = Player().GetPlayerStamina();
        world.Run(seconds);
        Hold(InputType::VerticalMove, 0.0f);
        return {Distance(start, Player().GetPlayerPosition()), stamina - Player().GetPlayerStamina()};
    }
};

TEST_F(SwimmingPlayerActorTest, WhoFallsIntoTheWaterHelplessSwims)
{
    KnockPlayerDown();
    Player().TeleportPlayer(Lake + Vector3::Up * 10.0f, {}, true);
    world.Run(5.0f);
    EXPECT_EQ(Bean<ICurrentActorProcessor>().GetCurrentActor(), &Bean<ISwimmingPlayerActor>());
    EXPECT_NEAR(Player().GetPlayerPosition().y, Lake.y, 1.0f);
}

TEST_F(SwimmingPlayerActorTest, EachWaterHasItsOwnSurface)
{
    for (const Vector3& water : {Lake, Pond, Lake})
        SwimIn(water);
}

TEST_F(SwimmingPlayerActorTest, WhoTakesOffWhileHeClimbsOutFlies)
{
    SceneObject& quay = SceneObject::Create("Quay", Scenes::FindObject("Town"));
    quay.SetPosition(Lake + Vector3{0.0f, -3.0f, 2.45f});
    quay.Add<BoxCollider>().SetSize({10.0f, 10.0f, 4.0f});
    Equip("Fly");
    SwimIn(Lake);
    Hold(InputType::Jump, 1.0f);
    world.Run(0.3f);
    Hold(InputType::Ability1, 1.0f);
    EXPECT_EQ(Bean<ICurrentActorProcessor>().GetCurrentActor(), &Bean<IFlyPlayerActor>());
    Hold(InputType::HorizontalMove, 1.0f);
    world.Run(1.0f);
    EXPECT_GT(Player().GetPlayerPosition().x, 5.0f);
}

TEST_F(SwimmingPlayerActorTest, WhoDivesToASlopeStaysThere)
{
    SceneObject& bed = SceneObject::Create("Bed", Scenes::FindObject("Town"));
    bed.SetPosition(Lake - Vector3::Up * 6.0f);
    bed.Add<BoxCollider>().SetSize({60.0f, 0.2f, 60.0f});
    for (const float slope : {0.0f, 10.0f, -25.0f, 40.0f})
    {
        bed.SetRotation(Quaternion::Euler(slope, 0.0f, 0.0f));
        SwimIn(Lake);
        Hold(InputType::Dive, -1.0f);
        world.Run(15.0f);
        const Vector3 down = Player().GetPlayerPosition();
        EXPECT_LT(down.y, Lake.y - 5.0f) << slope;
        EXPECT_LT(Distance(down.Flat(), Lake.Flat()), 0.5f) << slope;
        Hold(InputType::Dive, 0.0f);
        world.Run(1.0f);
        EXPECT_GT(Player().GetPlayerPosition().y, down.y + 0.5f) << slope;
    }
}

TEST_F(SwimmingPlayerActorTest, WhoLooksDownWhileHeDivesSeesHimself)
{
    SwimIn(Lake);
    Hold(InputType::Vertical, 1.0f);
    world.Run(1.0f);
    const auto& camera = Bean<ICameraManager>();
    const float surface = Lake.y + 1.5f;
    EXPECT_GT(camera.GetGameCameraPosition().y, surface);
    Hold(InputType::Dive, -1.0f);
    for (int i = 0; i < 5; ++i)
    {
        world.Run(1.5f);
        EXPECT_LT(camera.GetGameCameraPosition().y, surface) << i;
    }
    EXPECT_LT(camera.GetGameCameraForward().y, -0.8f);
}

TEST_F(SwimmingPlayerActorTest, WhoSwimsOnJustBelowTheSurfaceSeesHimself)
{
    SwimIn(Lake);
    Hold(InputType::Dive, -1.0f);
    world.Run(0.35f);
    Hold(InputType::Dive, 0.0f);
    Hold(InputType::VerticalMove, 1.0f);
    world.Run(1.0f);
    EXPECT_LT(Bean<ICameraManager>().GetGameCameraPosition().y, Lake.y + 1.5f);
}

TEST_F(SwimmingPlayerActorTest, WhoWadesAndLooksUpSeesTheSky)
{
    SceneObject& bed = SceneObject::Create("Bed", Scenes::FindObject("Town"));
    bed.Add<BoxCollider>().SetSize({60.0f, 0.2f, 60.0f});
    const float surface = Lake.y + 1.5f;
    for (const float depth : {0.05f, 0.4f, 0.9f, 1.3f})
    {
        bed.SetPosition({Lake.x, surface - depth - 0.1f, Lake.z});
        Player().TeleportPlayer({Lake.x, surface - depth, Lake.z}, {}, true);
        Hold(InputType::Vertical, -1.0f);
        world.Run(2.0f);
        EXPECT_GT(Bean<ICameraManager>().GetGameCameraPosition().y, surface) << depth;
        EXPECT_GT(Bean<ICameraManager>().GetGameCameraForward().y, 0.0f) << depth;
    }
}

TEST_F(SwimmingPlayerActorTest, SkillsMakeItFasterAndEasier)
{
    SwimIn(Lake);
    const Way before = SwimForSeconds(3.0f);
    for (const char* skill : {"Stat/Swiming/lvl", "Stat/SwimingStaminaCost/lvl"})
        for (const char* level : {"1", "2", "3", "4", "5"})
            Bean<ISlotsManager>().EquipItem(std::string(skill) + level);
    SwimIn(Lake);
    const Way after = SwimForSeconds(3.0f);
    EXPECT_NEAR(after.length, 2.0f * before.length, 0.5f);
    EXPECT_GT(before.stamina, 0.0f);
    EXPECT_NEAR(after.stamina, 0.5f * before.stamina, 0.1f * before.stamina);
}
}
