#include "Mission/NPC/PlayerFightController.h"

#include "Common/Weapon/MeleeFightMoveInfo.h"
#include "Common/Weapon/MeleeWeaponInfo.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorOverrideController.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Testing/WorldTest.h"
#include "Global/Testing/SilentSounds.h"
#include "Mission/Common/BaseSource.h"
#include "Mission/Common/ModelHelper.h"
#include "Mission/NPC/IMeleeTargetManager.h"
#include "Mission/UniversalDialing/MeleeHitReceiver/IMeleeHitReceiverManager.h"

#include <gmock/gmock.h>

namespace
{
// Knows objects by ID and notes the hits that they take.
class Victims final : public IMeleeTargetManager, public IMeleeHitReceiverManager, public IUniversalDialer
{
public:
    void GetTargetsInRange(const Vector3& position, float distance, std::vector<int>& targets) override
    {
        targets.clear();
        for (const auto& [id, object] : all)
            if (Distance(object->Position(), position) <= distance)
                targets.push_back(id);
    }
    float GetDistanceToTarget(int id, const Vector3& position) override
    {
        return Distance(all.at(id)->Position(), position);
    }
    bool IsAttacking(int id, int) const override { return id == attacker; }
    bool IsAttackerDown(const Vector3&, float, int) override { return isAttackerDown; }
    SceneObject* GetTargetTransform(int id) const override { return all.at(id); }

    bool IsContainsParentId(int) const override { return true; }
    bool IsContainsChildId(int) const override { return false; }
    void HitMelee(const HitParams& hit) override
    {
        hits.push_back(hit);
        if (disarmed)
            disarmed->SetWeapon(nullptr);
    }
    void* Find(const TypeKey&, int, bool) override { return static_cast<IMeleeHitReceiverManager*>(this); }

    std::vector<std::pair<int, float>> Damages() const
    {
        std::vector<std::pair<int, float>> result;
        for (const HitParams& hit : hits)
            result.emplace_back(hit.ownerId, hit.damage);
        return result;
    }

    std::map<int, SceneObject*> all;
    int attacker = -1;
    bool isAttackerDown = false;
    std::vector<HitParams> hits;
    HumanoidFightController* disarmed = nullptr; // by the first hit
};

class TestSource final : public BaseSource
{
public:
    SourceOwnerType GetSourceOwnerType() const override { return SourceOwnerType::Vehicle; }
};
const ComponentClass<TestSource> sourceClass{"TestSource"};

// Attacks all the time.
class TestFighter final : public Component
{
public:
    void Started() override
    {
        controller.emplace(*Object().Get<Animator>()->Controller());
        Object().Get<Animator>()->SetController(&*controller);
        fight.Init(*Object().Get<Rigidbody>(), Object(), Object().Get<Animator>(), 1,
                   *Object().GetInChildren<ModelHelper>());
        weapon.damage = 10.0f;
        weapon.equilibriumDamage = 3.0f;
        fight.SetWeapon(&weapon);
    }
    void PhysicsStep() override { fight.MoveProcess(); }

    SilentSounds sounds;
    Victims victims;
    MeleeWeaponInfo weapon;
    std::optional<AnimatorOverrideController> controller;
    PlayerFightController fight{&victims, victims, Layers::All, sounds};
};
const ComponentClass<TestFighter> fighterClass{"TestFighter"};

class HumanoidFightTest : public WorldTest
{
protected:
    HumanoidFightTest()
    {
        LoadScene(R"({"objects": [
            {"name": "Ground", "position": [0, -0.5, 0], "components": [{"class": "BoxCollider", "size": [500, 1, 500]}]},
            {"name": "Fighter", "components": [
                {"class": "Rigidbody", "locks": ["RotationX", "RotationZ"]},
                {"class": "CapsuleCollider", "centre": [0, 0.9, 0], "radius": 0.28, "height": 1.78},
                {"class": "Animator", "avatar": "/Human/Avatar", "controller": "/Human/OnFoot"}, "TestFighter"],
             "children": [{"template": "/Human/Figure"}]}]})");
        fighter = Scenes::Active().Find("Fighter")->Get<TestFighter>();
        world.RunFrame(0.0f);
    }

    void Place(int id, const Vector3& position)
    {
        SceneObject& object = SceneObject::Create("Victim");
        object.SetPosition(position);
        fighter->victims.all[id] = &object;
    }

    void Fight(std::vector<std::string> moves, float seconds)
    {
        std::vector<MeleeFightMoveInfo*> infos;
        for (const std::string& move : moves)
            infos.push_back(&Assets::Get<MeleeFightMoveInfo>("Fight/" + move));
        fighter->fight.SetMeleeFightMoveInfos(std::move(infos));
        world.Run(seconds);
    }

    TestFighter* fighter;
};
using testing::ElementsAre;
using testing::Pair;
}

TEST_F(HumanoidFightTest, WalksToTheNearestInFrontAndHitsItOnceAnAttack)
{
    Place(7, {-1, 0, -1});
    Place(8, {0.3f, 0, 2.5f});
    Place(9, {0, 0, 3.5f});
    Fight({"Jab"}, 1.2f);
    EXPECT_THAT(fighter->victims.Damages(), ElementsAre(Pair(8, 0.0f), Pair(8, 10.0f)));
    EXPECT_EQ(fighter->victims.hits[1].equilibriumDamage, 3.0f);
    EXPECT_NEAR(fighter->victims.hits[1].hitPos.y, 1.4f, 0.2f) << "where the fist is";
    EXPECT_NEAR(Distance(fighter->Object().Position(), {0.3f, 0, 2.5f}), 0.85f, 0.15f);
    EXPECT_THAT(fighter->sounds.played, ElementsAre("Attack/Melee"));
}

TEST_F(HumanoidFightTest, TurnsToWhoAttacksFromBehindInsteadOfABystander)
{
    Place(8, {0.3f, 0, 1.0f});
    Fight({"Jab"}, 0.1f);
    Place(7, {-1, 0, -1});
    fighter->victims.attacker = 7;
    Fight({"Jab"}, 2.0f);
    EXPECT_EQ(fighter->victims.hits.back().ownerId, 7);

    fighter->victims.all[7]->SetPosition({0, 0, 50});
    fighter->victims.isAttackerDown = true;
    world.Run(1.0f); // the blow under way
    fighter->victims.hits.clear();
    world.Run(2.0f);
    EXPECT_TRUE(fighter->victims.hits.empty()) << "of a bystander, while the attacker gets up";
}

TEST_F(HumanoidFightTest, ReachesWhoStandsOnAStoneButNotOnARoof)
{
    Place(7, {0, 1.15f, 0.8f});
    Fight({"Jab"}, 1.0f);
    EXPECT_EQ(fighter->victims.hits.back().damage, 10.0f);
    fighter->victims.all[7]->SetPosition({0, 3, 0.8f});
    world.Run(1.0f); // the blow under way
    fighter->victims.hits.clear();
    world.Run(3.0f);
    EXPECT_TRUE(fighter->victims.hits.empty());
}

TEST_F(HumanoidFightTest, StrikesTheAirUnlessSomebodyIsMeant)
{
    Place(6, {0, 0, 20});
    Place(7, {1.0f, 0, 0.2f});
    Place(8, {0, 0, -1.0f});
    Fight({"Jab"}, 0.5f);
    EXPECT_TRUE(fighter->victims.hits.empty());
    EXPECT_EQ(fighter->sounds.played.size(), 1u);

    fighter->fight.SetView(Vector3::Right);
    world.Run(1.0f);
    ASSERT_FALSE(fighter->victims.hits.empty());
    EXPECT_EQ(fighter->victims.hits.back().ownerId, 7);
}

TEST_F(HumanoidFightTest, HitsWhatThePlayerTouches)
{
    SceneObject& car = SceneObject::Create("Car");
    auto& source = car.Add<TestSource>();
    source.Init(30, car);
    car.SetPosition({0, 0, 2});
    fighter->fight.SourceInFrontPlayer(source);
    fighter->fight.SourceInFrontPlayer(source);
    Fight({"Jab"}, 0.5f);
    EXPECT_THAT(fighter->victims.Damages(), ElementsAre(Pair(30, 10.0f)));
    car.SetPosition({0, 0, 4});
    world.Run(2.0f);
    EXPECT_EQ(fighter->victims.hits.size(), 1u) << "too far away";
}

TEST_F(HumanoidFightTest, AHitMayCostTheWeapon)
{
    for (const int id : {30, 31})
    {
        SceneObject& giant = SceneObject::Create("Giant");
        auto& source = giant.Add<TestSource>();
        source.Init(id, giant);
        fighter->fight.SourceInFrontPlayer(source);
    }
    fighter->victims.disarmed = &fighter->fight;
    Fight({"Jab"}, 0.5f);
    EXPECT_EQ(fighter->victims.hits.size(), 1u);
}

TEST_F(HumanoidFightTest, NeverMakesTheSameMoveTwiceInARow)
{
    Fight({"Jab", "Cross", "Kick"}, 2.0f);
    for (int i = 0; i < 600; ++i)
    {
        world.RunFrame(1.0f / 60.0f);
        ASSERT_NE(fighter->controller->Clip("PunchStep"), fighter->controller->Clip("PunchStraight"));
    }
    EXPECT_GT(fighter->sounds.played.size(), 10u);
}

TEST_F(HumanoidFightTest, GivesUpOverAnAbyss)
{
    Place(7, {0, 0, 1});
    Fight({"Jab"}, 0.1f);
    EXPECT_TRUE(fighter->fight.IsProcessed());
    Scenes::Active().Find("Ground")->SetActive(false);
    world.Run(0.1f);
    EXPECT_FALSE(fighter->fight.OnGround());
    EXPECT_TRUE(fighter->Object().Get<Rigidbody>()->UsesGravity());
    Fight({}, 0.1f);
    EXPECT_FALSE(fighter->fight.IsProcessed()) << "without moves there is no attack";
}
