#include "Common/Input/IInputManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/Camera/CameraRayResult.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Testing/MissionTest.h"
#include "Standins/StandinProp.h"

namespace
{
// What the player does to a crate in front of him.
class HandAbilitiesTest : public MissionTest
{
protected:
    HandAbilitiesTest()
    {
        crate.SetPosition({0.0f, 1.0f, 1.4f});
        auto& box = crate.Add<BoxCollider>();
        box.SetSize({1.0f, 2.0f, 1.0f});
        crate.Add<Rigidbody>().SetMass(25.0f);
        crate.Add<StandinProp>();
        world.Run(0.2f);
    }

    void Equip(const char* ability)
    {
        Bean<ISlotsManager>().EquipItem(ability);
        world.Run(0.5f); // the player may dress anew
    }
    void Press(float seconds = 0.05f)
    {
        Bean<IInputManager>().RaiseInputEvent(InputType::Ability1, 1.0f);
        world.Run(seconds);
        Bean<IInputManager>().RaiseInputEvent(InputType::Ability1, 0.0f);
    }
    bool IsHeld()
    {
        return Bean<IStatusEffectManager>().IsThisStatusActive(crate.Get<StandinProp>()->ID(), "Telekinetic");
    }

    SceneObject& crate = SceneObject::Create("Crate");
};
}

TEST_F(HandAbilitiesTest, AKickSendsThingsFlying)
{
    Equip("Kick");
    ASSERT_EQ(Bean<ICameraManager>().GetCameraFocus(-1.0f).hittedId, crate.Get<StandinProp>()->ID());
    const float stamina = Player().GetPlayerStamina();
    Press();
    Press(); // too early for another one
    world.Run(1.0f);
    EXPECT_GT(crate.Position().z, 2.5f);
    EXPECT_LT(Player().GetPlayerStamina(), stamina);
    EXPECT_EQ(Bean<IGameStatisticsManager>().GetRate(GameStatisticsType::UseKickAbility), 1.0f);

    world.Run(1.0f);
    Press(); // nobody there
    world.Run(1.0f);
    EXPECT_EQ(Bean<IGameStatisticsManager>().GetRate(GameStatisticsType::UseKickAbility), 2.0f);
}

TEST_F(HandAbilitiesTest, TelekinesisHoldsUntilTheNextPress)
{
    Equip("Telekinesis");
    Press();
    world.Run(1.5f);
    EXPECT_TRUE(IsHeld());
    Animator& animator = Player().GetCurrentPlayerPresenter().GetAnimator();
    EXPECT_EQ(animator.LayerWeight(1), 1.0f);

    Press();
    world.Run(0.2f);
    EXPECT_EQ(animator.LayerWeight(1), 0.0f);
    const double released = Time::Now();
    RunUntil([this] { return !IsHeld(); });
    EXPECT_LT(Time::Now() - released, 4.0);

    Press();
    world.Run(0.5f);
    EXPECT_EQ(animator.LayerWeight(1), 1.0f);
    Bean<ISlotsManager>().UnequipItem("Telekinesis");
    EXPECT_EQ(animator.LayerWeight(1), 0.0f);
}
