#include "Common/Input/IInputManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/Ability/AbilityClass.h"
#include "Mission/Ability/BaseAbility.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
std::string abilityCalls;

// Writes down what happens to it.
class TestAbility final : public BaseAbility
{
public:
    ~TestAbility() override { abilityCalls += "gone "; }
    void Activated() override { abilityCalls += "on "; }
    void Deactivated() override
    {
        abilityCalls += "off ";
        if (whenOff)
            std::exchange(whenOff, nullptr)();
    }
    void UpdateStatus() override { abilityCalls += "status "; }
    void SetInput(float value) override { abilityCalls += fmt::format("input{} ", value); }
    void OnTeleport(const Vector3& position) override { abilityCalls += fmt::format("teleport{} ", position.x); }
    void ProcessFixedUpdate() override { ++steps; }
    void InactiveFixedUpdate() override { ++inactiveSteps; }

    static inline std::function<void()> whenOff;
    static inline int steps = 0;
    static inline int inactiveSteps = 0;
};
const AbilityClass<TestAbility> testAbility{"TestAbility"};

struct TestAbilities
{
    TestAbilities()
    {
        ContentFiles::Define("Databases/Abilities", R"({"class": "AbilityDatabase", "entities": [
            {"class": "AbilityInfo", "abilityName": "A", "isActiveAbility": true, "controllerType": "TestAbility",
             "affectedActors": ["DefaultPlayerActor"]},
            {"class": "AbilityInfo", "abilityName": "B", "isActiveAbility": true, "controllerType": "TestAbility",
             "affectedActors": ["RagdollPlayerActor"]},
            {"class": "AbilityInfo", "abilityName": "Kick", "isActiveAbility": true, "controllerType": "TestAbility"},
            {"class": "AbilityInfo", "abilityName": "Wrong", "controllerType": "DefaultPlayerActor"}]})");
        abilityCalls.clear();
        TestAbility::whenOff = nullptr;
    }
};

class AbilityManagerTest : private TestAbilities, public MissionTest
{
protected:
    // With nothing but what a test equips.
    AbilityManagerTest()
    {
        ExpectError("Wrong.controllerType: 'DefaultPlayerActor' is no IAbility");
        Slots().UnequipItem("Kick");
        abilityCalls.clear();
    }

    ISlotsManager& Slots() { return Bean<ISlotsManager>(); }
    std::string Calls() { return std::exchange(abilityCalls, {}); }
};
}

TEST_F(AbilityManagerTest, AbilitiesFollowTheirSlots)
{
    Press(InputType::Ability1);
    Slots().EquipItem("A");
    EXPECT_EQ(Calls(), "on ");
    Press(InputType::Ability1);
    EXPECT_EQ(Calls(), "input1 input0 ");

    Slots().EquipAbilityInSlot("A", 2);
    EXPECT_EQ(Calls(), "status status ");
    Press(InputType::Ability1);
    EXPECT_EQ(Calls(), "");
    Press(InputType::Ability3);
    EXPECT_EQ(Calls(), "input1 input0 ");

    Slots().EquipItem("B"); // not available on foot
    EXPECT_EQ(Calls(), "status ");
    Press(InputType::Ability1);
    EXPECT_EQ(Calls(), "input0 input0 ");
    Player().TeleportPlayer({5.0f, 0.0f, 0.0f}, {}, true);
    EXPECT_EQ(Calls(), "teleport5 ");
    EXPECT_THROW(Slots().EquipItem("Wrong"), std::runtime_error);
}

TEST_F(AbilityManagerTest, AnAbilityMayChangeThePlayersModeAsItEnds)
{
    Slots().EquipItem("A");
    Slots().EquipItem("B");
    abilityCalls.clear();
    KnockPlayerDown();
    EXPECT_EQ(Calls(), "off on ");
    RunUntil([] { return !abilityCalls.empty(); }); // stands up again
    EXPECT_EQ(Calls(), "on off ");

    TestAbility::steps = TestAbility::inactiveSteps = 0;
    world.Run(0.1f);
    EXPECT_EQ(TestAbility::steps, 5);
    EXPECT_EQ(TestAbility::inactiveSteps, 5);

    world.Run(3.0f); // until a blast throws him again
    TestAbility::whenOff = [this] { KnockPlayerDown(); };
    Slots().UnequipItem("A");
    EXPECT_EQ(Calls(), "status off on gone ");
}
