#include "Common/YesNo/IYesNoView.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Picture/LineRenderer.h"
#include "Engine/Testing/Finger.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/Ability/Kick/IKickableManager.h"
#include "Mission/Aerostat/IAerostatManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/CutsceneUI/ICutsceneView.h"
#include "Mission/Dialog/IDialogView.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Pedestrian/IPedestrianManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/Races/IRaceResultsUIController.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/Testing/DriverTest.h"
#include "Mission/UniversalDialing/AerostatAttacher/IAerostatAttacherManager.h"
#include "Mission/Vehicle/VehicleStatus.h"

namespace
{
// Quests of one or a few tasks each, 25 metres apart. Each begins as soon as the player stands on its start.
class TasksTest : public DriverTest
{
protected:
    struct Case
    {
        const char* name;
        const char* tasks; // places are counted from the start
        void (TasksTest::*succeed)();
    };
    static const std::vector<Case> cases;

    TasksTest() : DriverTest(DefineQuests()) {}

    static std::string DefineQuests()
    {
        std::string quests;
        for (const Case& test : cases)
        {
            quests += quests.empty() ? "" : ",";
            quests += fmt::format(
                R"({{"class": "Quest", "questId": "{}", "isRepeatable": true, "needPreparation": false,
                "dontShowStartOffer": true, "isNeedTeleportToStartPoint": true, "tasksPrefab": {{"position": [{}, 0, 60],
                "children": [{{"name": "Start", "QuestStartPointMark": {{}}}}, {}]}}}})",
                test.name, -200 + 25 * (&test - cases.data()), test.tasks);
        }
        ContentFiles::Define("Quests/QuestLines",
                             R"({"class": "QuestLinesList", "questLines": [{"class": "QuestLine", "questList": [)" +
                                 quests + "]}]}");
        return R"(, {"name": "Water", "WaterHelper": {"bounds": ["Sea", "Shore"]}},
            {"name": "Sea", "SimpleWaterBounds": {"center": [0, 0, -250], "size": [800, 40, 100]}},
            {"name": "Shore", "SimpleWaterBounds": {"center": [0, 0, -350], "size": [800, 3.6, 100]}})";
    }

    static const Case& Find(std::string_view name)
    {
        return *std::ranges::find(cases, name, [](const Case& test) { return std::string_view(test.name); });
    }

    IQuestManager& Quests() { return Bean<IQuestManager>(); }

    void GoTo(const Vector3& fromStart)
    {
        Player().TeleportPlayer(start + fromStart + Vector3::Up * 0.1f, {}, true);
        world.Run(0.1f);
    }

    void Begin(const Case& test)
    {
        start = {-200.0f + 25.0f * static_cast<float>(&test - cases.data()), 0.0f, 60.0f};
        GoTo({0, 0, -15});
        GoTo({});
        EXPECT_TRUE(Quests().HasQuest());
        world.Run(0.2f);
    }

    // What a task could leave behind: signs and things at the top of the scene, and what it changes.
    std::string World()
    {
        std::string text =
            fmt::format("time {}, displays {}, lesson {}, controls {}, weapons {}, health ", Time::Scale(),
                        Bean<ICommonGameView>().IsActive(), Bean<ITutorialManager>().IsTutorialActive(),
                        Bean<IDefaultView>().IsActive(), Bean<IInventoryManager>().CanChangeWeapon());
        const float health = Player().GetPlayerHP();
        Player().HealPlayer(-1.0f);
        text += Player().GetPlayerHP() < health ? "changes" : "is frozen";
        Player().HealPlayer(1.0f);
        for (const auto& scene : Scenes::Loaded())
            for (const auto& object : scene->Roots())
                for (const char* sign : {"ReachPoint", "GreenArrow", "RedArrow", "SkyRing", "Notebook"})
                    if (object->IsActive() && object->Name().starts_with(sign))
                        text += ", " + object->Name();
        return text;
    }

    // How the player does what he is asked to
    void GoAhead() { GoTo({0, 0, 20}); }
    void WaitASecond() { world.Run(1.0f); }
    void WaitOnRoof()
    {
        world.Run(2.0f);
        EXPECT_TRUE(Quests().HasQuest());
        world.Run(1.5f);
    }
    void GoFarAway() { GoTo({0, 0, 150}); }
    void Listen()
    {
        Bean<IDialogUIController>().OnContinueClick();
        Bean<IDialogUIController>().OnContinueClick();
    }
    void TakeGiftAfterBuyingSomethingElse()
    {
        const auto tap = [this](const char* control)
        {
            Finger::Hold(world, control, 0.1f);
            world.Run(0.3f);
        };
        Bean<IStorageManager>().SetMoney(350);
        tap("Hud/Game/Safe/Shop");
        tap("Screens/Shop/Safe/Categories/Column/Shoes");
        tap("Screens/Shop/Safe/Info/Actions/Buy");
        EXPECT_EQ(Bean<IStorageManager>().Money(), 0);
        Bean<IShopUIController>().OnItemSelect("Clothes/Head/Hat/Hat3");
        tap("Screens/Shop/Safe/Info/Actions/Buy");
        Bean<IYesNoView>().Close(); // he can't pay
        world.Run(0.1f);
        EXPECT_TRUE(Quests().HasQuest());
        tap("Screens/Shop/Safe/Info/Actions/Buy");
        EXPECT_TRUE(Bean<IStorageManager>().IsItemBought("Clothes/Head/Hat/Hat1"));
        tap("Screens/Toolbar/Safe/Navigation/Continue");
    }
    void Reload()
    {
        Bean<IStorageManager>().ChangeItemCount("Ammo/9mm", 50);
        Bean<IInventoryManager>().DecreaseAmmo();
        Bean<IInventoryManager>().StartReloading();
    }
    void Win()
    {
        for (int id : Bean<INPCManager>().GetNPCIDsByFraction(FractionType::Gangster))
            HitAsPlayer(id);
    }
    void WinAndCollect()
    {
        Win();
        world.Run(0.2f);
        EXPECT_TRUE(Quests().HasQuest());
        Quests().GetActionReceiver().PickUpTaskItemAction("Pickup/Quest/Notebook", 5);
        EXPECT_TRUE(Quests().HasQuest());
        Quests().GetActionReceiver().PickUpTaskItemAction("Pickup/Quest/Notebook", 1);
    }
    void DieAndComeBack()
    {
        Player().CallDie();
        world.Run(0.5f);
        EXPECT_TRUE(Quests().HasQuest());
        RunUntil([this] { return Player().IsAlive(); });
    }
    void DestroyCar() { HitAsPlayer(QuestCar()); }
    void ThrowRiderOff()
    {
        const int id = QuestCar();
        Bean<IUniversalDialer>().Dial<IKickableManager>(id).Kick(id, 1.0f, 1.0f, start, Vector3::Right);
    }
    void LayOnRoofInShallows()
    {
        auto& cars = Bean<ISmartCarManager>();
        const auto status = cars.RemoveVehicleControl(QuestCar());
        status->lastWorldPosition = start + Vector3{0, 1.5f, -410};
        status->lastWorldRotation = Quaternion::Euler(0, 0, 180);
        cars.AddVehicleControl(status);
    }
    void StayNear()
    {
        RunUntil([this] { return !Quests().HasQuest(); });
    }
    void TieBalloon()
    {
        const int id = QuestCar();
        Bean<IUniversalDialer>().Dial<IAerostatAttacherManager>(id).AttachAerostat(id, start + Vector3{0, 1, 9});
        world.Run(0.1f);
    }
    void TowCar()
    {
        TieBalloon();
        GoAhead();
        EXPECT_TRUE(Quests().HasQuest()) << "not without the car";
        Quests().GetActionReceiver().AerostatBind(QuestCar());
    }
    void DriveAndLeave()
    {
        GetIn();
        PressInteract();
        RunUntil([this] { return IsOnFoot(); });
    }
    void WinRace()
    {
        GetIn();
        EXPECT_FALSE(Quests().IsCarAccelerationAllowed());
        RunUntil([this] { return Bean<IRaceResultsView>().IsActive(); });
        Bean<IRaceResultsUIController>().OnContinueClick();
        PressInteract();
        RunUntil([this] { return IsOnFoot(); });
    }

    int QuestCar()
    {
        int id = 0;
        while (!Quests().IsIDQuestVehicle(id) && id < 100000)
            ++id;
        return id;
    }
    void HitAsPlayer(int id)
    {
        Bean<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit(
            {.ownerId = id, .otherId = Player().GetPlayerID(), .damage = 100000.0f, .damageType = DamageType::Bullet});
    }

    Vector3 start;
};

const std::vector<TasksTest::Case> TasksTest::cases = {
    {"Go", R"({"name": "A", "position": [0, 0, 19], "MoveToTask": {"radiusPointDetect": 3}})", &TasksTest::GoAhead},
    {"Wait", R"({"name": "A", "EmptyWaitTask": {"waitTime": 0.5}})", &TasksTest::WaitASecond},
    {"Learn",
     R"({"name": "A", "CustomScenarioTask": {"CustomScenarioType": "KickNPCTutorial"}}, {"name": "B", "EmptyWaitTask": {"waitTime": 0.5}},
        {"name": "C", "TutorialManagerReleaseTask": {}})",
     &TasksTest::WaitASecond},
    {"Listen", R"({"name": "A", "ShowDialogTask": {"dialog": {"class": "CompleteDialog", "replics": [
        {"replicaKey": "Hint1"}, {"replicaKey": "Hint2"}]}}})",
     &TasksTest::Listen},
    {"Watch",
     R"({"name": "A", "TimelineTask": {"timelineCamera": "./Stage/Eye", "playableDirector": "./Stage", "needPause": true}, "children": [
        {"name": "Stage", "active": false, "Timeline": {"clip": {"class": "AnimationClip", "length": 0.6}},
         "children": [{"name": "Eye", "Camera": {}}]}]})",
     &TasksTest::WaitASecond},
    {"Rules",
     R"({"name": "A", "AddQuestWeaponTask": {"questWeaponName": "Weapon/Pistol/G71"}}, {"name": "B", "InfinityAmmoTask": {"infinityAmmo": true}},
        {"name": "C", "SetPlayerFreezeHPTask": {"isFreeze": true}}, {"name": "D", "SetPlayerFreezeStaminaTask": {"isFreeze": true}},
        {"name": "E", "ChangeFreezeCriminalPoints": {"isFreeze": true}}, {"name": "F", "StartQuestTimerTask": {"questTimeLimit": 100}},
        {"name": "G", "SetQuestZoneTask": {"zoneRadius": 50}}, {"name": "H", "EnableAllJumpersTask": {}},
        {"name": "I", "SpawnCustomPrefabTask": {"spawnedPrefab": "/Quests/Marks/SkyRing"}}, {"name": "J", "GetQuestWeaponTask": {}},
        {"name": "K", "position": [0, 0, 19], "MoveToTask": {"radiusPointDetect": 3}})",
     &TasksTest::GoAhead},
    {"Reload",
     R"({"name": "A", "AddQuestWeaponTask": {"questWeaponName": "Weapon/Pistol/G71"}}, {"name": "B", "InfinityAmmoTask": {}}, {"name": "C", "ReloadTask": {}})",
     &TasksTest::Reload},
    {"Fight", R"({"name": "A", "SpawnQuestNPCTask": {"spawnsNPC": [
            {"NPCName": "NPC/Boxer1", "SpawnPosition": "./A", "BehaviourType": "Frozen"}, {"NPCName": "NPC/Boxer1", "SpawnPosition": "./B", "BehaviourType": "Frozen"}]},
         "children": [{"name": "A", "position": [5, 0, 5]}, {"name": "B", "position": [-5, 0, 5]}]}, {"name": "B", "KillQuestNPCTask": {}})",
     &TasksTest::Win},
    {"Faction",
     R"({"name": "A", "position": [6, 0, 0], "SpawnQuestNPCTask": {"spawnsNPC": [{"NPCName": "NPC/Boxer1", "BehaviourType": "Frozen"}]}},
        {"name": "B", "KillNPCFactionTask": {"npcFraction": "Gangster"}})",
     &TasksTest::Win},
    {"Collect",
     R"({"name": "A", "position": [6, 0, 0], "SpawnQuestNPCTask": {"spawnsNPC": [{"NPCName": "NPC/Boxer1", "BehaviourType": "Frozen"},
            {"NPCName": "NPC/Boxer1", "BehaviourType": "Frozen", "SpawnPosition": "./Other"}]}, "children": [{"name": "Other", "position": [2, 0, 0]}]},
        {"name": "B", "CollectItemFromCustomNPCTask": {"pickupName": "Pickup/Quest/Notebook", "targetPickupCount": 2}})",
     &TasksTest::WinAndCollect},
    {"Rob",
     R"({"name": "A", "position": [6, 0, 0], "SpawnQuestNPCTask": {"spawnsNPC": [{"NPCName": "NPC/Boxer1", "BehaviourType": "Frozen"}]}},
        {"name": "B", "CollectItemFromNPCFactionTask": {"pickupName": "Pickup/Quest/Notebook", "targetPickupCount": 2, "npcFraction": "Gangster"}})",
     &TasksTest::WinAndCollect},
    {"HoldOut",
     R"({"name": "A", "NpcWaveGeneratorTask": {"maxNpcCount": 3, "spawnPoints": ["./Gate"], "waves": ["/Quests/Rosa/Fists"]},
         "children": [{"name": "Gate", "position": [0, 0, 15]}]})",
     &TasksTest::DieAndComeBack},
    {"HoldOutOnce",
     R"({"name": "A", "NpcWaveGeneratorTask": {"maxNpcCount": 3, "spawnPoints": ["./Gate"], "waves": ["/Quests/Rosa/Fists"], "waveCount": 1},
         "children": [{"name": "Gate", "position": [0, 0, 15]}]})",
     &TasksTest::Win},
    {"Deliver",
     R"({"name": "Car", "position": [1.6, 0.3, 0], "SpawnQwestCarTask": {"vehicleName": "Vehicle/Car/Cadilo"}}, {"name": "A", "GetIntoSpawnedCarTask": {}}, {"name": "Still", "GetIntoSpawnedCarTask": {}},
        {"name": "B", "DriveToPointTask": {"radiusPointDetect": 9}}, {"name": "C", "GetOutToPointTask": {"radiusPointDetect": 9}}, {"name": "D", "ReleaseSpawnedCarTask": {}})",
     &TasksTest::DriveAndLeave},
    {"Race",
     R"({"name": "Car", "position": [1.6, 0.3, 0], "SpawnQwestCarTask": {"vehicleName": "Vehicle/Car/Cadilo"}}, {"name": "A", "GetIntoSpawnedCarTask": {}},
        {"name": "B", "RaceTask": {"reachPointDistance": 9, "racers": ["./Rival"], "carBehaviourType": "QuestCar", "wayPoints": ["Start", "Start"]},
         "children": [{"name": "Rival", "position": [0, 0.3, 25], "Racer": {"vehicleName": "Vehicle/Car/Cadilo", "spawnPosition": "."}}]})",
     &TasksTest::WinRace},
    {"Intercept",
     R"({"name": "A", "position": [0, 0.3, 15], "DestroyMoveCarTask": {"vehicleName": "Vehicle/Car/Cadilo", "wayPoints": ["./Goal"]},
         "children": [{"name": "Goal", "position": [0, 0, 300]}]})",
     &TasksTest::DestroyCar},
    {"Escape",
     R"({"name": "A", "position": [0, 0.3, 9], "AvoidingChaseCarTask": {"vehicleName": "Vehicle/Car/Cadilo", "avoidDistance": 100}})",
     &TasksTest::GoFarAway},
    {"Follow",
     R"({"name": "A", "position": [0, 0.3, 9], "ChaseCarTask": {"vehicleName": "Vehicle/Moto/Sport", "carBehaviourType": "QuestWayPointsCar", "wayPoints": ["./Goal"]},
         "children": [{"name": "Goal", "position": [0, 0, 30]}]})",
     &TasksTest::StayNear},
    {"Lift",
     R"({"name": "A", "position": [0, 0.3, 9], "SpawnQwestCarTask": {"vehicleName": "Vehicle/Car/Cadilo"}}, {"name": "B", "WaitAttachAerostatCar": {}})",
     &TasksTest::TieBalloon},
    {"Tow",
     R"({"name": "A", "position": [0, 0.3, 9], "SpawnQwestCarTask": {"vehicleName": "Vehicle/Car/Cadilo"}}, {"name": "B", "WaitAttachAerostatCar": {}},
        {"name": "C", "position": [0, 0, 19], "BringAerostatCarTo": {"radiusPointDetect": 3}})",
     &TasksTest::TowCar},
    {"Rings", // whose end lies so deep that the ground is a roof
     R"({"name": "A", "PickingPointsOnParachute": {"pointPrefab": "/Quests/Marks/SkyRing", "finishPoint": "./Ground", "itemsPositions": ["./Ring"]},
         "children": [{"name": "Ground", "position": [0, -9, 0]}, {"name": "Ring", "position": [0, 30, 0]}]})",
     &TasksTest::WaitOnRoof},
    {"Hack", // with rules so kind that the way is as good as done
     R"({"name": "A", "position": [0, 0, 20], "ATMHackingTask": {"actorType": "ATMHackingActor", "isOverrideSetting": true,
        "settings": {"time": 5, "score": [[0, 1], [1, 1]], "criticalDistance": 5000, "scheme": "/MiniGames/Schemes"}}})",
     &TasksTest::GoAhead},
    {"Ambush", // by those who wait there; whoever falls at once stays down
     R"({"name": "A", "position": [9, 0, 0], "SpawnQuestNPCTask": {"spawnsNPC": [{"NPCName": "NPC/Boxer1", "BehaviourType": "Dance"},
            {"NPCName": "NPC/Boxer1", "BehaviourType": "Dance", "SpawnPosition": "./Other"}]}, "children": [{"name": "Other", "position": [2, 0, 0]}]},
        {"name": "B", "position": [0, 0, 19], "MoveToTask": {"radiusPointDetect": 3}}, {"name": "C", "RouseQuestNPCTask": {"behaviourTypes": ["Frozen"]}},
        {"name": "D", "KillQuestNPCTask": {}})",
     &TasksTest::Win},
    {"Gift",
     R"({"name": "A", "GuidedShopTask": {"itemName": "Clothes/Head/Hat/Hat1", "buyCustomScenarioType": "BuyHat", "equipCustomScenarioType": "WearHat"}})",
     &TasksTest::TakeGiftAfterBuyingSomethingElse},
};

TEST_F(TasksTest, LeaveNothingBehindAndCanBeDoneAfterwards)
{
    const std::string before = World();
    for (const Case& test : cases)
    {
        SCOPED_TRACE(test.name);
        Begin(test);
        Quests().FailCurrentQuest();
        world.Run(0.2f);
        EXPECT_EQ(World(), before);

        Begin(test);
        Quests().AbortCurrentQuest(true);
        RunUntil([this] { return Quests().HasQuest(); });
        world.Run(0.2f);
        EXPECT_FALSE(Quests().IsQuestFinished(test.name));
        (this->*test.succeed)();
        world.Run(0.2f);
        EXPECT_TRUE(Quests().IsQuestFinished(test.name));
        if (Quests().HasQuest())
            Quests().FailCurrentQuest();
        world.Run(0.2f);
        EXPECT_EQ(World(), before);
    }
}

// What ends each quest badly by itself.
TEST_F(TasksTest, FailWhenThePlayerBreaksTheirRules)
{
    const auto die = [&]
    {
        Player().CallDie();
        RunUntil([this] { return IsWalking(); });
    };
    const auto expectFailure = [&](const char* name, const std::function<void()>& mistake)
    {
        SCOPED_TRACE(name);
        die(); // or how the last mistake hurt him would decide about this one
        Begin(Find(name));
        mistake();
        world.Run(0.2f);
        EXPECT_FALSE(Quests().HasQuest());
        EXPECT_FALSE(Quests().IsQuestFinished(name));
    };
    expectFailure("Rules", [&] { GoTo({0, 0, -60}), world.Run(5.5f); });
    expectFailure("Escape", [&] { DestroyCar(); });
    expectFailure("Escape", [&] { world.Run(20.0f); }); // he is always close behind
    expectFailure("Lift", [&] { DestroyCar(); });
    expectFailure("Deliver", [&] { PressInteract(), world.Run(0.5f), DestroyCar(); }); // on his way into it
    expectFailure("Go", die);
    expectFailure("Deliver", [&] { GetIn(), PressInteract(), world.Run(0.3f), DestroyCar(); }); // and out of it
    expectFailure("Deliver", [&] { GetIn(), GoTo({0, 0, -310}), world.Run(3.5f); });            // into the sea
    expectFailure("Deliver", [&] { LayOnRoofInShallows(), world.Run(3.5f); }); // he would swim beside it
    expectFailure("Follow", [&] { ThrowRiderOff(), world.Run(25.0f); });       // nobody drives on
    expectFailure("Follow", [&] { TieBalloon(), world.Run(30.0f); });          // it hangs in the air
    expectFailure("HoldOutOnce", die);                                         // before he has survived anything
}

TEST_F(TasksTest, WhoeverGivesUpTowingLetsGoOfTheRope)
{
    Begin(Find("Tow"));
    TieBalloon();
    Press(InputType::AerostatBind);
    const auto& rope = *dynamic_cast<Component&>(Bean<IAerostatManager>()).Object().Get<LineRenderer>();
    EXPECT_TRUE(rope.IsEnabled());
    Quests().AbortCurrentQuest(false);
    EXPECT_FALSE(rope.IsEnabled());
}

TEST_F(TasksTest, ALessonInTheShopEndsWithTheVisit)
{
    const auto tap = [this](const char* control)
    {
        Finger::Hold(world, control, 0.1f);
        world.Run(0.3f);
    };
    Begin(Find("Gift"));
    tap("Hud/Game/Safe/Vitals/Map"); // another way into the menu, and a look around
    tap("Screens/Toolbar/Safe/Navigation/Continue");
    EXPECT_TRUE(Quests().HasQuest());
    Bean<ICommonGameView>().Close(); // as for a photo
    world.Run(0.3f);
    EXPECT_TRUE(Quests().HasQuest());
    Bean<ICommonGameView>().Open();
    for (int i = 0; i < 2; ++i)
    {
        tap("Hud/Game/Safe/Shop");
        EXPECT_TRUE(Quests().HasQuest());
        if (i > 0)
            tap("Screens/Shop/Safe/Categories/Column/Head"); // one step further
        tap("Screens/Toolbar/Safe/Navigation/Continue");
        EXPECT_FALSE(Quests().HasQuest());
        Begin(Find("Gift"));
        EXPECT_TRUE(Bean<ITutorialManager>().IsTutorialShowing()) << "led again";
    }
}

TEST_F(TasksTest, MiniGamesBeginForWhoeverStandsThere)
{
    for (const InputType thing : {InputType::Interact, InputType::SelfieStick})
    {
        Begin(Find("Hack"));
        Press(thing);
        world.Run(0.5f);
        EXPECT_FALSE(IsWalking());
        Player().GetPlayerTransform().SetPosition(start + Vector3::Forward * 20.0f);
        world.Run(0.2f);
        EXPECT_TRUE(Quests().IsQuestFinished("Hack"));
        RunUntil([this] { return IsWalking(); });
    }
}

TEST_F(TasksTest, WavesWithoutEndMakeARecord)
{
    const auto record = [this] { return Bean<IPreferenceManager>().LoadValue("ArenaRecord", 0); };
    for (const char* name : {"HoldOutOnce", "HoldOut"})
    {
        EXPECT_EQ(record(), 0);
        Begin(Find(name));
        Win();
        world.Run(0.2f);
    }
    EXPECT_EQ(record(), 1);
    Quests().FailCurrentQuest();
    EXPECT_EQ(record(), 1);
}

TEST_F(TasksTest, ADialogWaitsUntilOtherScreensAreClosed)
{
    Begin(Find("Listen"));
    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Shop);
    world.Run(0.2f);
    EXPECT_FALSE(Bean<IDialogView>().IsActive());
    Bean<ICanvasManager>().OpenSceneView();
    world.Run(0.2f);
    EXPECT_TRUE(Bean<IDialogView>().IsActive());
    Listen();
    EXPECT_TRUE(Quests().IsQuestFinished("Listen"));
}

TEST_F(TasksTest, WhomARiderKillsIsHisEvenWhereTheBlowThrowsHimOff)
{
    Begin(Find("Faction"));
    Park("Vehicle/Moto/Sport", {}, start + Vector3{0.9f, 0, 0});
    GetIn();
    Bean<IPedestrianManager>().SpawnGuardNPCOnPoint("NPC/Mafia1",
                                                    Player().GetPlayerPosition().Flat() + Vector3{0, 0, 5}, {});
    Player().GetPlayerTransform().Parent()->GetInParents<Rigidbody>()->SetVelocity({0, 0, 35});
    for (int i = 0; i < 5; ++i)
        world.RunFrame(0.1f); // several steps each, as on a slow phone
    EXPECT_TRUE(IsOnFoot());
    EXPECT_TRUE(Quests().IsQuestFinished("Faction"));
}

TEST_F(TasksTest, TheMissionMayEndDuringACutscene)
{
    Begin(Find("Watch"));
    auto& modes = GlobalContext::Instance().GetBean<IGameModeManager>();
    modes.RunGameMode(modes.CurrentGameMode() == GameModeType::Tutorial ? GameModeType::GlobalGame
                                                                        : GameModeType::Tutorial);
    world.Run(2.0f);
    RunUntil([] { return Time::Scale() > 0.0f; });
    EXPECT_FALSE(Quests().HasQuest());
}

TEST_F(TasksTest, EnemiesLeaveTheirThingsHoweverTheyGo)
{
    const auto expectItem = [&](const std::function<void(int)>& remove)
    {
        Begin(Find("Collect"));
        remove(Bean<INPCManager>().GetNPCIDsByFraction(FractionType::Gangster).front());
        RunUntil([this] { return World().find("Notebook") != std::string::npos; });
        Quests().FailCurrentQuest();
        Bean<INPCManager>().RemoveAllNotQuestActorNPC();
        world.Run(0.2f);
    };
    expectItem([&](int enemy) { Bean<INPCManager>().ForcedRemoveObjectByID(enemy); });
    expectItem(
        [&](int enemy) // who has no room to get up
        {
            Bean<INPCManager>().DropNPCToRagdoll(enemy, {});
            world.Run(2.0f);
            SceneObject& shelf = SceneObject::Create("Shelf");
            shelf.SetPosition(Bean<INPCManager>().GetTargetTransform(enemy)->Position() + Vector3::Up * 1.2f);
            shelf.Add<BoxCollider>();
        });
}
}
