#include "Engine/Input/Input.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/GameStarsUI/IGameStarsUIController.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/PlayerPhone/IPlayerPhoneManager.h"
#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"
#include "Mission/QuestManager/Helpers/QuestPlayerHelper.h"
#include "Mission/QuestManager/Helpers/QuestScoreHelper.h"
#include "Mission/QuestManager/Helpers/QuestTimerHelper.h"
#include "Mission/QuestManager/Helpers/QuestVehicleHelper.h"
#include "Mission/QuestManager/Helpers/QuestZoneHelper.h"
#include "Mission/QuestManager/Quest.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"
#include "Mission/RewardUI/IGameRewardView.h"
#include "Mission/Testing/MissionTest.h"

#include <filesystem>

namespace
{
// Ends when the test says so, or as it starts.
class ObedientTask final : public AbstractTask
{
public:
    void QuestFail() override { story += "-" + Object().Name(); }
    void FinishMiniGame(bool result, int) override { result ? FinishTask() : FailTask(); }
    void Check(QuestCheck& check) const override { check.Require(!isWrong, "isWrong", "is wrong"); }
    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("ends", ends)("endsAtOnce", endsAtOnce)("isWrong", isWrong)("changesWorld", changesWorld);
    }

    static inline std::string story;

protected:
    void SetUpTask() override
    {
        story += Object().Name();
        if (changesWorld)
            ChangeWorld();
        if (endsAtOnce)
            ends == TaskStatus::Finished ? FinishTask() : FailTask();
    }

private:
    // Leaves as much as possible to clear up.
    void ChangeWorld()
    {
        questReferences->npcHelper->SpawnQuestNPC("NPC/Boxer1", {6, 0, 6}, {}, NPCBehaviourType::Frozen);
        questReferences->vehicleHelper->SpawnQuestCarAtPosition("Vehicle/Car/Taxi", {}, CarBehaviourType::QuestCar,
                                                                {1.6f, 0, 0}, {}, VehicleGroup::Player, {}, -1.0f);
        questReferences->playerHelper->ChangeFreezeHpPoints(true);
        questReferences->playerHelper->EquipQuestWeapon("Weapon/Pistol/G71");
        questReferences->timerHelper->SetQuestTime(100.0f, true);
        questReferences->zoneHelper->SetQuestZone({}, 50.0f);
        questReferences->scoreHelper->AddScore(250);
    }

    TaskStatus ends = TaskStatus::Finished;
    bool endsAtOnce = false;
    bool isWrong = false;
    bool changesWorld = false;
};
const ComponentClass<ObedientTask> taskClass{"ObedientTask"};

std::string QuestText(const std::string& id, const std::string& tasks, const std::string& more = "")
{
    return R"({"class": "Quest", "needPreparation": false, "questId": ")" + id + "\"" + more + R"(, "tasksPrefab": {
        "children": [{"name": "Start", "position": [0, 0, 30], "QuestStartPointMark": {}}, )" +
           tasks + "]}}";
}

constexpr const char* PaysMoney =
    R"(, "isNeedTeleportToStartPoint": true, "rewardContainers": [{"rewards": [{"rewardName": "Currency/Money", "count": 100}]}])";

// Before the mission reads its quests.
struct QuestFiles
{
    explicit QuestFiles(const std::string& quests)
    {
        ObedientTask::story.clear();
        ContentFiles::Define("Quests/QuestLines",
                             R"({"class": "QuestLinesList", "questLines": [{"class": "QuestLine", "questList": [)" +
                                 quests + "]}]}");
    }
};

class QuestManagerTest : QuestFiles, public MissionTest
{
protected:
    QuestManagerTest()
        : QuestFiles(QuestText("First", R"({"name": "A", "ObedientTask": {"endsAtOnce": true}},
            {"name": "B", "ObedientTask": {"changesWorld": true, "textKey": "YES"}}, {"name": "C", "ObedientTask": {}})",
                               PaysMoney) +
                     "," +
                     QuestText("Second", R"({"name": "D", "ObedientTask": {"endsAtOnce": true}},
            {"name": "E", "ObedientTask": {"endsAtOnce": true, "ends": "Failed"}})",
                               R"(, "titleKey": "YES")") +
                     "," +
                     QuestText("Third", R"({"name": "F", "ObedientTask": {"changesWorld": true}})",
                               R"(, "isStarable": true, "isRepeatable": true, "starThresholds": {"thresholds": [
            {"score": 100, "mainRewards": {"rewards": [{"rewardName": "Currency/Money", "count": 10}]}, "repeatedRewards": {"rewards": [{"rewardName": "Currency/Money", "count": 1}]}},
            {"score": 200, "mainRewards": {"rewards": [{"rewardName": "Currency/Money", "count": 20}]}, "repeatedRewards": {"rewards": [{"rewardName": "Currency/Money", "count": 2}]}},
            {"score": 300, "mainRewards": {"rewards": [{"rewardName": "Currency/Money", "count": 40}]}}]})"))
    {
    }

    IQuestManager& Quests() { return Bean<IQuestManager>(); }
    int Money() { return Bean<IStorageManager>().Money(); }

    // Goes to where the next quest is offered, and accepts.
    void Accept()
    {
        if (Bean<IGameRewardView>().IsActive())
            Bean<IGameRewardView>().Close();
        Player().TeleportPlayer({0, 0, 30}, {}, true);
        RunUntil([&] { return Scenes::FindObject("Hud/Game/Safe/Notices/Offer")->IsActive(); });
        Bean<ICommonGameUIController>().AcceptOffer();
    }

    void EndTask(bool finished)
    {
        Quests().GetActionReceiver().FinishMiniGame(finished, 0);
        world.Run(0.02f); // until the quest has heard of it
    }

    void ExpectNothingLeft()
    {
        EXPECT_FALSE(Quests().HasQuest());
        EXPECT_TRUE(Bean<INPCManager>().GetNPCIDsByFraction(FractionType::Gangster).empty());
        float timeLeft;
        EXPECT_FALSE(Quests().GetQuestTimer(timeLeft));
        EXPECT_TRUE(Bean<IInventoryManager>().CanChangeWeapon());
        EXPECT_FALSE(Scenes::FindObject("Hud/Game/Safe/Centre/Task")->IsActive());
        const float health = Player().GetPlayerHP();
        Player().HealPlayer(-5.0f);
        EXPECT_LT(Player().GetPlayerHP(), health);
        Player().HealPlayer(5.0f);
    }
};

TEST_F(QuestManagerTest, PaysOnceAndOpensTheNextQuest)
{
    const int before = Money();
    Accept();
    EXPECT_EQ(ObedientTask::story, "AB");
    world.Run(0.1f);
    EXPECT_TRUE(Scenes::FindObject("Hud/Game/Safe/Centre/Task")->IsActive());
    const auto* taskText = Scenes::FindObject("Hud/Game/Safe/Centre/Task/Words")->Get<Text>();
    const std::string inOldLanguage = taskText->GetText();
    Bean<ILocalizationManager>().ChangeLanguage(LanguageType::De);
    world.Run(0.1f);
    EXPECT_NE(taskText->GetText(), inOldLanguage);
    EXPECT_EQ(taskText->GetText(), Bean<ILocalizationManager>().Translate("YES"));
    EndTask(true);
    EndTask(false); // back to the task before
    EndTask(true);
    EXPECT_EQ(ObedientTask::story, "ABCBC");
    EndTask(true);
    EXPECT_EQ(Money(), before + 100);
    EXPECT_TRUE(Quests().IsQuestFinished("First"));
    ExpectNothingLeft();
    EndTask(true);
    EXPECT_EQ(Money(), before + 100);

    // Here a task cannot start and the one before it ends at once: they take turns, a frame each.
    ObedientTask::story.clear();
    Accept();
    world.Run(0.1f);
    EXPECT_LT(ObedientTask::story.size(), 20u);
    EXPECT_TRUE(Quests().HasQuest());
    Quests().FailCurrentQuest();
    EXPECT_FALSE(Quests().IsQuestFinished("Second"));
}

TEST_F(QuestManagerTest, LeavesNothingBehindHoweverItEnds)
{
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"given up", [&] { Quests().AbortCurrentQuest(false); }},
        {"failed", [&] { Quests().FailCurrentQuest(); }},
        {"dead",
         [&]
         {
             Player().FreezeHp(false);
             Player().CallDie();
         }},
        {"out of the zone",
         [&] {
             Player().TeleportPlayer({80, 0, 30}, {}, true);
         }},
        {"late",
         [&]
         {
             Quests().AbortCurrentQuest(true);
             world.Run(2.5f);
             EXPECT_TRUE(Quests().HasQuest());
             Quests().AbortCurrentQuest(false);
         }},
    };
    const int before = Money();
    for (const auto& [name, end] : ends)
    {
        SCOPED_TRACE(name);
        Accept();
        ASSERT_TRUE(Quests().HasQuest());
        end();
        RunUntil([&] { return !Quests().HasQuest() && Player().IsAlive() && Time::Scale() == 1.0f; });
        world.Run(0.5f);
        ExpectNothingLeft();
    }
    EXPECT_EQ(Money(), before);
}

TEST_F(QuestManagerTest, AFailedQuestIsOfferedAgainWhereverThePlayerLies)
{
    Accept();
    Quests().FailCurrentQuest();
    Player().TeleportPlayer({60, 0, 30}, {}, true);
    RunUntil([&] { return Scenes::FindObject("Hud/Game/Safe/Notices/Offer")->IsActive(); });
    Bean<ICurrentActorProcessor>().PlayerExplode(Vector3::Up, DamageType::Fire, 100.0f, ForceMode::Impulse);
    RunUntil([&] { return dynamic_cast<IRagdollPlayerActor*>(Bean<ICurrentActorProcessor>().GetCurrentActor()); });
    Bean<ICommonGameUIController>().AcceptOffer();
    RunUntil([&] { return Quests().HasQuest(); });
    EXPECT_LT(Distance(Player().GetPlayerPosition(), {0, 0, 30}), 2.0f);
}

TEST_F(QuestManagerTest, TheWayToTheNextQuestGoesOnAfterADeath)
{
    const SceneObject& text = *Scenes::FindObject("Hud/Game/Safe/Centre/Task");
    Accept();
    Quests().CompleteCurrentQuest();
    RunUntil([&] { return Bean<IGameRewardView>().IsActive(); });
    Bean<IGameRewardView>().Close();
    Player().TeleportPlayer({0, 0, 60}, {}, true);
    RunUntil([&] { return text.IsActive(); });
    world.Run(13.0f);
    EXPECT_FALSE(text.IsActive());
    Player().FreezeHp(false);
    Player().CallDie();
    RunUntil([&] { return !Player().IsAlive(); });
    RunUntil([&] { return Player().IsAlive(); });
    RunUntil([&] { return text.IsActive(); });
}

TEST_F(QuestManagerTest, AnOfferGoesWhenThePlayerLeavesItsPlace)
{
    const SceneObject& offer = *Scenes::FindObject("Hud/Game/Safe/Notices/Offer");
    Player().TeleportPlayer({0, 0, 30}, {}, true);
    RunUntil([&] { return offer.IsActive(); });
    Player().TeleportPlayer({10, 0, 30}, {}, true);
    world.Run(0.1f);
    EXPECT_FALSE(offer.IsActive());
}

TEST_F(QuestManagerTest, TheMapsButtonForQuestsTellsAboutTheRunningOneAndHidesNone)
{
    Accept();
    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Map);
    const SceneObject& info = *Scenes::FindObject("Screens/Map/Safe/Info");
    const SceneObject& quests = *Scenes::FindObject("Screens/Map/Safe/Sort/AllQuests");
    EXPECT_TRUE(info.IsActive());
    for (const bool isShown : {false, true, false})
    {
        quests.Get<Button>()->Click();
        EXPECT_EQ(info.IsActive(), isShown);
        EXPECT_EQ(Scenes::FindObject("Screens/Map/Safe/Sort/AllQuests/Icon")->Get<SpriteImage>()->GetColour(),
                  Colour::White);
    }
}

TEST_F(QuestManagerTest, StarsArePaidWhenThePlayerHasSeenThem)
{
    for (const char* quest : {"First", "Second"})
    {
        Accept();
        Quests().CompleteCurrentQuest();
        EXPECT_TRUE(Quests().IsQuestFinished(quest));
        world.Run(0.1f);
    }

    const int before = Money();
    for (const int earned : {30, 33})
    {
        Accept();
        ASSERT_EQ(ObedientTask::story.back(), 'F');
        EndTask(true);
        world.Run(2.0f);
        EXPECT_EQ(Bean<IGameStarsUIController>().ActivateStars(), 2);
        EXPECT_EQ(Time::Scale(), 0.0f);
        EXPECT_LT(Money(), before + earned);
        if (earned == 30)
            Bean<IGameStarsView>().Close();
        else // the game ends before: what is owed is paid in the next mission
        {
            Bean<IGameModeManager>().RunGameMode(GameModeType::Tutorial);
            world.Run(2.0f);
            RunUntil([] { return SceneContext::Exists() && Time::Scale() > 0.0f; });
        }
        world.Run(0.2f);
        EXPECT_EQ(Money(), before + earned);
    }
}

TEST_F(QuestManagerTest, AClockThatRanAheadDoesntHoldBackTheNextWeapon)
{
    Bean<IPreferenceManager>().SaveValue("LastPhoneQuestOfferDateTime",
                                         DateTime::UtcNow() + TimeSpan::FromHours(5000.0));
    Player().CallDie(); // then he may want one
    RunUntil([] { return Scenes::FindObject("Hud/Game/Safe/Notices/Phone")->IsActive(); });
}

TEST_F(QuestManagerTest, CallsWaitForTheEndOfAQuest)
{
    int answered = 0;
    auto& phone = Bean<IPlayerPhoneManager>();
    const auto isRinging = [] { return Scenes::FindObject("Hud/Game/Safe/Notices/Phone")->IsActive(); };
    world.Run(6.0f);
    EXPECT_FALSE(isRinging()); // weapons are offered later
    phone.AddIncomingCall({nullptr, nullptr, nullptr, "nobody", 1.0f});
    phone.AddIncomingCall({[&] { ++answered; }, nullptr, nullptr, "Ola", 1.0f});
    world.Run(1.2f);
    EXPECT_TRUE(isRinging());

    Accept();
    world.Run(0.1f);
    EXPECT_FALSE(isRinging());
    Quests().FailCurrentQuest();
    world.Run(5.0f);
    EXPECT_FALSE(isRinging()); // the quest is offered once more
    Player().TeleportPlayer({}, {}, true);
    world.Run(1.2f);
    EXPECT_TRUE(isRinging());
    phone.PickupPhone();
    phone.PickupPhone();
    EXPECT_EQ(answered, 1);

    phone.AddIncomingCall({[&] { ++answered; }, nullptr, nullptr, "Ola", 1.0f});
    world.Run(21.5f); // nobody answers
    EXPECT_FALSE(isRinging());
    phone.PickupPhone();
    EXPECT_EQ(answered, 1);

    int answeredSecond = 0;
    phone.AddIncomingCall({[&] { ++answered; }, nullptr, nullptr, "Ola", 1.0f});
    world.Run(1.2f);
    phone.AddIncomingCall({[&] { ++answeredSecond; }, nullptr, nullptr, "Simon", 1.0f});
    phone.PickupPhone(); // Ola's call rings
    EXPECT_EQ(answered, 2);
    EXPECT_EQ(answeredSecond, 0);
}

class QuestPreparationTest : QuestFiles, public MissionTest
{
protected:
    QuestPreparationTest()
        : QuestFiles(QuestText("Prepared", R"({"name": "A", "ObedientTask": {}})",
                               R"(, "needPreparation": true, "isNeedTeleportToStartPoint": true)"))
    {
    }

    bool IsShown(const char* button)
    {
        return Scenes::FindObject(std::string("Screens/Toolbar/Safe/") + button)->IsActiveInHierarchy();
    }
};

TEST_F(QuestPreparationTest, WhoLiesOnTheGroundComesToTheStartAllTheSame)
{
    KnockPlayerDown();
    auto& quests = Bean<IQuestManager>();
    for (int id = 1; id < 1000 && !quests.StartQuestFromMap(id); ++id)
        ;
    Scenes::FindObject("Screens/Toolbar/Safe/Ready")->Get<Button>()->Click();
    RunUntil([&] { return quests.HasQuest(); });
    EXPECT_LT(Distance(Player().GetPlayerPosition(), {0, 0, 30}), 1.0f);
}

TEST_F(QuestPreparationTest, BackGivesItUp)
{
    Player().TeleportPlayer({0, 0, 30}, {}, true);
    RunUntil([&] { return Scenes::FindObject("Hud/Game/Safe/Notices/Offer")->IsActive(); });
    Bean<ICommonGameUIController>().AcceptOffer();
    world.Run(0.1f);
    EXPECT_TRUE(IsShown("Ready"));
    Input::PressKey("Escape");
    world.Run(0.1f);
    Input::ReleaseKey("Escape");
    EXPECT_EQ(Time::Scale(), 1.0f);
    Bean<IQuestManager>().StartPreparedQuest();
    EXPECT_FALSE(Bean<IQuestManager>().HasQuest());

    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Shop);
    EXPECT_TRUE(IsShown("Navigation/Continue"));
    EXPECT_FALSE(IsShown("Ready"));
}

// Each costs itself only.
class WrongQuestTest : QuestFiles, public MissionTest
{
protected:
    WrongQuestTest() : QuestFiles(DefineAll()) {}

    static std::string DefineAll()
    {
        const std::string fine = R"({"name": "Go", "ObedientTask": {}})";
        ContentFiles::Define("Quests/Typo", R"({"class": "Quest", "questId": "Typo" "titleKey": "x"})");
        ContentFiles::Define("Quests/Type", QuestText("Type", fine, R"(, "isStarable": 1)"));
        ContentFiles::Define("Quests/Task", QuestText("Task", R"({"name": "Go", "UnknownTask": {}})"));
        ContentFiles::Define("Quests/Name",
                             QuestText("Name", fine, R"(, "weaponOfferContainer": {"itemName": "Sling"})"));
        ContentFiles::Define("Quests/Check", QuestText("Check", R"({"name": "Go", "ObedientTask": {"isWrong": true}})",
                                                       R"(, "questDependency": [{"quest": "Nothing"}])"));
        return R"("/Quests/Typo", "/Quests/Nowhere", "/Quests/Type", "/Quests/Task", "/Quests/Name", "/Quests/Check", )" +
               QuestText("Good", fine);
    }
};

TEST_F(WrongQuestTest, IsToldByFileTaskAndFieldAndLeftOut)
{
    ExpectError("Quests/Typo: parse error at line 1");
    ExpectError("There is no file 'Quests/Nowhere'");
    ExpectError("Quests/Type: isStarable: must be true or false");
    ExpectError("Go.UnknownTask: objects have no such field");
    ExpectError("Quests/Name: weaponOfferContainer.itemName: there is no weapon 'Sling'");
    ExpectError("Quests/Check: Check: Go.ObedientTask.isWrong: is wrong");
    ExpectError("Quests/Check: Check: questDependency: there is no quest 'Nothing'");
    Player().TeleportPlayer({0, 0, 30}, {}, true);
    RunUntil([&] { return Scenes::FindObject("Hud/Game/Safe/Notices/Offer")->IsActive(); });
}

// Each of these demos has a list of its own.
TEST(CampaignsTest, PlayEveryQuest)
{
    for (const auto& file : std::filesystem::recursive_directory_iterator("Content/Quests"))
    {
        const std::string quest = file.path().lexically_relative("Content").replace_extension().generic_string();
        const bool isInLine = !quest.starts_with("Quests/Phone/") && !quest.starts_with("Quests/Tutorial/");
        if (!isInLine || file.is_directory() || ContentFiles::Read(quest).find("\"questId\"") == std::string::npos)
            continue;
        for (const std::string demo : {"Campaign", "UnkindCampaign", "RestlessCampaign"})
        {
            const bool isPlayed =
                ContentFiles::Read("Scenes/Demos/" + demo).find("\"/" + quest + "\"") != std::string::npos;
            const bool isSpared = demo != "Campaign" && quest.starts_with("Quests/Fort/"); // only a death ends them
            EXPECT_TRUE(isPlayed || isSpared) << "Content/Scenes/Demos/" << demo << ".json doesn't play /" << quest;
        }
    }
}
}
