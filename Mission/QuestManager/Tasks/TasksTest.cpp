#include "Global/TimeManager/ITimeScaleManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/CutsceneUI/ICutsceneUIController.h"
#include "Mission/Dialog/IDialogView.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/Races/IRaceResultsUIController.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/SpawnSystem/INpcGeneratorManager.h"
#include "Mission/Testing/DriverTest.h"

#include <algorithm>

namespace
{
class TasksTest : public DriverTest
{
protected:
    // A quest of these tasks. It begins as soon as the player stands 50 metres north of the origin.
    explicit TasksTest(const std::string& tasks = "") : DriverTest(DefineQuest(tasks)) {}

    static std::string DefineQuest(const std::string& tasks)
    {
        ContentFiles::Define("Quests/QuestLines", R"({"class": "QuestLinesList", "questLines": [{"class": "QuestLine", "questList": [
            {"class": "Quest", "questId": "Test", "isRepeatable": true, "needPreparation": false, "dontShowStartOffer": true,
             "isNeedTeleportToStartPoint": true, "tasksPrefab": {"children": [
                {"name": "Start", "position": [0, 0, 50], "QuestStartPointMark": {}}, )" + tasks + "]}}]}]}");
        return "";
    }

    void GoTo(const Vector3& place)
    {
        Player().TeleportPlayer(place, {}, true);
        world.Run(0.1f);
    }

    void StartQuest()
    {
        GoTo({0, 0, 20});
        GoTo({0, 0, 50});
        ASSERT_TRUE(Quests().HasQuest());
    }

    IQuestManager& Quests() { return Bean<IQuestManager>(); }
    IQuestAction& Tell() { return Quests().GetActionReceiver(); }
    bool IsFinished() { return Quests().IsQuestFinished("Test") && !Quests().HasQuest(); }

    // All that stands at the top of the scene, but for the city's people and cars, and what is on the screen.
    std::string World()
    {
        std::string things = fmt::format("time {}, displays {}, controls {}, at most {} enemies", Time::Scale(),
                                         Bean<ICommonGameView>().IsActive(), Bean<IDefaultView>().IsActive(),
                                         Bean<INpcGeneratorManager>().MaxNpcCount());
        for (const char* sign : {"ReachPoint", "GreenArrow", "RedArrow", "Thing"})
            for (const auto& scene : Scenes::Loaded())
                for (const auto& object : scene->Roots())
                    if (object->IsActive() && object->Name().starts_with(sign))
                        things += ", " + object->Name();
        return things;
    }
};
}
