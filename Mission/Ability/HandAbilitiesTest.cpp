#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/Ability/Drone/DronePresenter.h"
#include "Mission/Camera/CameraRayResult.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/PDOManager/PseudoDynamicObject.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
// What the player does to a crate in front of him.
class HandAbilitiesTest : public MissionTest, public Tracked
{
protected:
    HandAbilitiesTest()
        : MissionTest(R"(, {"name": "Props", "PDOHelper": {"PseudoDynObjects": ["Crate"]}},
            {"name": "Crate", "position": [0, 1, 1.4], "BoxCollider": {"size": [1, 2, 1]}, "PseudoDynamicObject": {"bodyMass": 25}})")
    {
    }

    void UseAbility(float seconds = 0.05f)
    {
        Hold(InputType::Ability1, 1.0f);
        world.Run(seconds);
        Hold(InputType::Ability1, 0.0f);
    }
    bool IsHeld()
    {
        return Bean<IStatusEffectManager>().IsThisStatusActive(crate.Get<PseudoDynamicObject>()->ID(), "Telekinetic");
    }

    Vector3 PlaceOf(int vehicle)
    {
        Vector3 place;
        Quaternion rotation;
        EXPECT_TRUE(Bean<ITrafficManager>().GetVehiclePositionAndRotation(vehicle, place, rotation));
        return place;
    }

    void CountShots() { Bean<IPlayerShootManager>().AddListener<PlayerShootEvent>(this, &HandAbilitiesTest::OnShot); }
    void OnShot(const PlayerShootEventParametrs&) { ++shots; }

    // None while it is in its pool.
    static SceneObject* Drone()
    {
        auto* drone = Scenes::FindComponent<DronePresenter>();
        return drone ? &drone->Object() : nullptr;
    }

    int shots = 0;
    SceneObject& crate = Scenes::FindComponent<PseudoDynamicObject>()->Object();
};
}

TEST_F(HandAbilitiesTest, AKickSendsThingsFlying)
{
    Equip("Kick");
    ASSERT_EQ(Bean<ICameraManager>().GetCameraFocus(-1.0f).hittedId, crate.Get<PseudoDynamicObject>()->ID());
    const float stamina = Player().GetPlayerStamina();
    UseAbility();
    UseAbility(); // too early for another one
    world.Run(1.0f);
    EXPECT_GT(crate.Position().z, 2.5f);
    EXPECT_LT(Player().GetPlayerStamina(), stamina);
    EXPECT_EQ(Bean<IGameStatisticsManager>().GetRate(GameStatisticsType::UseKickAbility), 1.0f);

    world.Run(1.0f);
    UseAbility(); // nobody there
    world.Run(1.0f);
    EXPECT_EQ(Bean<IGameStatisticsManager>().GetRate(GameStatisticsType::UseKickAbility), 2.0f);
}

TEST_F(HandAbilitiesTest, AKickReachesWhomThePlayerFacesButDoesntLookAt)
{
    Equip("Kick");
    crate.SetPosition({0, 1, 30});
    Park("Vehicle/Car/Cadilo", {}, {2.3f, 0, 0}); // into which he could get from there
    const Vector3 place{-1.5f, 0, 0};
    const int id = Bean<INPCManager>().SpawnSmartNPC("NPC/Boxer1", place, Quaternion::Identity);
    Bean<INPCManager>().SetNPCBehaviour(id, NPCBehaviourType::Frozen);
    Player().GetPlayerTransform().SetForward(-Vector3::Right);
    world.Run(0.2f);
    UseAbility();
    world.Run(1.0f);
    EXPECT_GT(Distance(Bean<INPCManager>().GetTargetTransform(id)->Position(), place), 1.5f);
}

TEST_F(HandAbilitiesTest, AKickGoesForTheAttackerNotForWhoIsNearer)
{
    Equip("Kick");
    crate.SetPosition({0, 1, 30});
    const Vector3 place{0.8f, 0, 0};
    const int citizen = Bean<INPCManager>().SpawnSmartNPC("NPC/SimpleMan1", place, Quaternion::Identity);
    Bean<INPCManager>().SetNPCBehaviour(citizen, NPCBehaviourType::Frozen);
    Bean<INPCManager>().SpawnSmartNPC("NPC/Boxer1", {-1.3f, 0, 0}, Quaternion::Identity);
    world.Run(0.2f);
    UseAbility();
    world.Run(1.0f);
    EXPECT_LT(Distance(Bean<INPCManager>().GetTargetTransform(citizen)->Position(), place), 0.5f);
    EXPECT_EQ(Bean<IGameStatisticsManager>().GetRate(GameStatisticsType::KickNPC), 1.0f);
}

TEST_F(HandAbilitiesTest, AKickMovesACarFromRightBehind)
{
    Equip("Kick");
    crate.SetPosition({0, 1, 30});
    for (const char* kind : {"Vehicle/Car/Cadilo", "Vehicle/Car/Van", "Vehicle/Car/Jeep"})
    {
        const int car = Park(kind, {}, {0, 0, 8});
        Hold(InputType::VerticalMove, 1.0f);
        world.Run(3.0f);
        Hold(InputType::VerticalMove, 0.0f);
        const float before = PlaceOf(car).z;
        UseAbility();
        world.Run(2.0f);
        EXPECT_GT(PlaceOf(car).z, before + 0.3f) << kind;
        Bean<ITrafficManager>().ForcedRemoveObjectByID(car);
        Player().TeleportPlayer({}, {}, true);
    }
}

TEST_F(HandAbilitiesTest, TelekinesisHoldsUntilTheNextPress)
{
    Equip("Telekinesis");
    Bean<IInventoryManager>().SwitchWeapon(true); // a gun
    UseAbility();
    world.Run(1.5f);
    EXPECT_TRUE(IsHeld());
    Animator& animator = Player().GetCurrentPlayerPresenter().GetAnimator();
    EXPECT_EQ(animator.LayerWeight(1), 1.0f);

    UseAbility();
    world.Run(0.2f);
    EXPECT_EQ(animator.LayerWeight(1), 0.0f);
    const double released = Time::Now();
    RunUntil([this] { return !IsHeld(); });
    EXPECT_LT(Time::Now() - released, 4.0);

    UseAbility();
    world.Run(0.5f);
    EXPECT_EQ(animator.LayerWeight(1), 1.0f);
    Bean<ISlotsManager>().UnequipItem("Telekinesis");
    EXPECT_EQ(animator.LayerWeight(1), 0.0f);
}

TEST_F(HandAbilitiesTest, AFallEndsWhatIsGoingOn)
{
    Equip("Telekinesis");
    Equip("EyeLaser");
    UseAbility();
    world.Run(1.0f);
    ASSERT_TRUE(IsHeld());
    KnockPlayerDown();
    world.Run(5.0f);
    EXPECT_LT(crate.Get<Rigidbody>()->Velocity().Length(), 0.1f); // lies on the ground

    Hold(InputType::Ability2, 1.0f);
    RunUntil([this] { return Player().GetCurrentPlayerPresenter().GetAnimator().LayerIndex("Weapon Layer") >= 0; });
    Animator& animator = Player().GetCurrentPlayerPresenter().GetAnimator();
    EXPECT_EQ(animator.LayerWeight(1), 0.0f);
    EXPECT_FALSE(animator.GetBool(AnimatorHash("EyeLaser")));
}

TEST_F(HandAbilitiesTest, EyesFireWhileTheButtonIsHeldAndStrengthLasts)
{
    Equip("EyeLaser");
    Bean<IInventoryManager>().SwitchWeapon(true); // a gun
    CountShots();
    UseAbility(1.0f);
    EXPECT_GE(shots, 10);
    EXPECT_LE(shots, 13);
    Animator& animator = Player().GetCurrentPlayerPresenter().GetAnimator();
    EXPECT_EQ(animator.LayerWeight(1), 1.0f);
    EXPECT_TRUE(animator.GetBool(AnimatorHash("EyeLaser")));
    world.Run(0.1f);
    EXPECT_FALSE(animator.GetBool(AnimatorHash("EyeLaser")));
    const int before = shots;
    world.Run(0.5f);
    EXPECT_EQ(shots, before);

    UseAbility(40.0f);
    EXPECT_FALSE(animator.GetBool(AnimatorHash("EyeLaser")));
}

TEST_F(HandAbilitiesTest, EyesFireAtTheirRateWhateverTheFrames)
{
    Equip("EyeLaser");
    CountShots();
    const float stamina = Player().GetPlayerStamina();
    UseAbility(1.0f);
    const float spent = stamina - Player().GetPlayerStamina();
    world.Run(5.0f);
    for (const char* level : {"1", "2", "3", "4", "5"})
        Bean<ISlotsManager>().EquipItem(std::string("Stat/Ability/EyeLaserStamina/lvl") + level);
    for (const int framesPerSecond : {20, 30, 45, 60})
    {
        shots = 0;
        Hold(InputType::Ability1, 1.0f);
        for (int i = 0; i < framesPerSecond; ++i)
            world.RunFrame(1.0f / static_cast<float>(framesPerSecond));
        Hold(InputType::Ability1, 0.0f);
        EXPECT_NEAR(shots, 12, 1) << framesPerSecond;
        EXPECT_NEAR(stamina - Player().GetPlayerStamina(), 0.5f * spent, 0.2f * spent) << framesPerSecond;
        world.Run(5.0f);
    }
}

TEST_F(HandAbilitiesTest, TheDroneComesAndGoesWithTheAbility)
{
    Equip("Drone");
    EXPECT_EQ(Drone(), nullptr);
    world.Run(2.5f);
    ASSERT_NE(Drone(), nullptr);
    EXPECT_LT(Distance(Drone()->Position(), Player().GetPlayerPosition()), 4.0f);

    Player().TeleportPlayer({200.0f, 0.0f, 0.0f}, {}, true);
    EXPECT_LT(Distance(Drone()->Position(), Player().GetPlayerPosition()), 4.0f);

    Player().TeleportPlayer({0.0f, 300.0f, 0.0f}, {}, true);
    world.Run(4.0f);
    EXPECT_LT(Distance(Drone()->Position(), Player().GetPlayerPosition()), 4.0f) << "it falls as fast as he does";

    KnockPlayerDown();
    world.Run(0.1f);
    EXPECT_EQ(Drone(), nullptr);
    RunUntil([this] { return Drone() != nullptr; });
    Bean<ISlotsManager>().UnequipItem("Drone");
    world.Run(0.1f);
    EXPECT_EQ(Drone(), nullptr);
}
