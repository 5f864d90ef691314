#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectType.h"
#include "Engine/Physics/Collision.h"
#include "Mission/QuestManager/Helpers/QuestAreaCleaner.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"
#include "Mission/SpecialVehicle/ISpecialVehicleManager.h"
#include "Mission/Testing/DriverTest.h"
#include "Mission/TrafficManager/ITrafficManager.h"

namespace
{
// Whatever it hears of, it takes away.
class RuthlessTask final : public AbstractTask
{
public:
    void PlayerGetInVehicleQuestAction(int, std::string_view) override
    {
        if (!std::exchange(hasThrownOut, true))
            questReferences->Get<ICurrentActorProcessor>().GetCurrentActor()->OnQuestRestart();
    }

    void VehicleChangeHPAction(int ownerID, int, float currentHP, float) override
    {
        if (currentHP <= 0.0f && !std::exchange(hasStruck, true))
            questReferences->Get<IUniversalDialer>().Dial<IHitReceiverManager>(ownerID).Hit(
                {.ownerId = ownerID, .otherId = -1, .damage = 10.0f});
    }

    void NpcKilledAction(int, int, const Vector3&, FractionType) override
    {
        questReferences->spawnCleaner->Clear(Place(), 12.0f);
    }

    static inline bool hasThrownOut, hasStruck;
};
const ComponentClass<RuthlessTask> ruthlessTaskClass{"RuthlessTask"};

// The player stands beside whatever is parked there, and the quest runs.
class QuestActionReceiverTest : public DriverTest
{
protected:
    static constexpr Vector3 Start{0, 0, 60};

    QuestActionReceiverTest() : DriverTest(DefineQuest())
    {
        Player().TeleportPlayer(Start, {}, true);
        RunUntil([this] { return Bean<IQuestManager>().HasQuest(); });
    }

    static std::string DefineQuest()
    {
        RuthlessTask::hasThrownOut = RuthlessTask::hasStruck = false;
        ContentFiles::Define("Quests/QuestLines", R"({"class": "QuestLinesList", "questLines": [{"class": "QuestLine",
            "questList": [{"class": "Quest", "questId": "Rosa/Lunch", "isRepeatable": true, "needPreparation": false,
                "dontShowStartOffer": true, "tasksPrefab": {"position": [0, 0, 60], "children": [
                    {"name": "Start", "QuestStartPointMark": {}}, {"name": "Take", "RuthlessTask": {}}]}}]}]})");
        return "";
    }
};
}

TEST_F(QuestActionReceiverTest, AQuestMayThrowThePlayerOutAsHeTakesTheSeat)
{
    Park("Vehicle/Car/Cadilo", {}, Start + Vector3{1.6f, 0, 0});
    PressInteract();
    RunUntil([] { return RuthlessTask::hasThrownOut; });
    RunUntil([this] { return IsWalking(); });
}

TEST_F(QuestActionReceiverTest, AQuestMayStrikeTheHelicopterThatBreaks)
{
    SceneObject& point = SceneObject::Create("Place");
    point.SetPosition(Start + Vector3{2.35f, 0.3f, 0});
    Bean<ISpecialVehicleManager>().SpawnSpecialVehicle("Vehicle/Special/HelicopterShark", point);
    world.Run(0.5f);
    RuthlessTask::hasThrownOut = true;
    GetIn();
    world.Run(4.0f); // nothing harms the player right after the start
    int id = 0;
    while (!Player().IsCarIDPlayer(id))
        ++id;
    Hit(id, 100000.0f);
    world.Run(0.1f);
    EXPECT_FALSE(Player().IsAlive());
    RunUntil([this] { return Player().IsAlive(); });
    EXPECT_TRUE(IsOnFoot());
}

TEST_F(QuestActionReceiverTest, AQuestMayTakeTheBikeOfWhomItsFallKills)
{
    for (const float impulse : {1.0e4f, 1.0e6f}) // which the bike bears, and which it doesn't
    {
        const int id = Park("Vehicle/Moto/Chopper", {"NPC/SimpleMan1"}, Start + Vector3{4, 0, 0});
        Bean<IStatusEffectManager>().AddStatus(StatusEffectType::Freeze, id, -1, Start + Vector3{4, 1, 0});
        world.Run(2.0f);
        Bean<ITrafficManager>().CollisionEnter(id, -1, {.impulse = {0, 0, impulse}});
        world.Run(1.0f);
        EXPECT_FALSE(Bean<ITrafficManager>().IsContainsParentId(id));
    }
}
