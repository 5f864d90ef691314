#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/EventController/EventController.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/Testing/QuietAchievements.h"
#include "Global/Testing/QuietTracking.h"
#include "Global/Testing/ServicesTest.h"

namespace
{
// Wears what the test says.
class TestSlots final : public Component, public ISlotsManager
{
public:
    void AddListener(int event, const Delegate<const SlotsEquipmentEventParametrs&>& action,
                     EventContextType context) override
    {
        eventController.AddListener(event, action, context);
    }
    void RemoveListener(int, const Delegate<const SlotsEquipmentEventParametrs&>&, EventContextType) override {}
    void AddListener(int, const Delegate<const WeaponEquipmentEventParametrs&>&, EventContextType) override {}
    void RemoveListener(int, const Delegate<const WeaponEquipmentEventParametrs&>&, EventContextType) override {}

    void EquipItem(std::string_view itemId) override
    {
        equipped.push_back(databaseManager->Find(itemId));
        eventController.RaiseEvent<SlotsEquipmentEvent>({EquipmentType::Ability});
    }
    void EquipAbilityInSlot(std::string_view, int) override {}
    void UnequipItem(std::string_view) override {}
    bool IsItemEquipped(std::string_view) const override { return false; }
    void GetAllEquippedItems(std::vector<const IInfo*>& items, std::string_view) const override { items = equipped; }
    void GetAllEquippedClothes(std::vector<const ClothesInfo*>&) const override {}
    const ClothesInfo* GetClothInSlot(ClothesSlot) const override { return nullptr; }
    void GetAllEqippedAbilities(std::vector<EquippedAbility>&) const override {}

    Inject<IDatabaseManager> databaseManager;

private:
    std::vector<const IInfo*> equipped;
    EventController<SlotsEquipmentEvent, SlotsEquipmentEventParametrs> eventController;
};
const ComponentClass<TestSlots> slotsClass{"TestSlots"};

class StatsManagerTest : public ServicesTest, public Tracked
{
protected:
    void StartGame(const std::string& stats)
    {
        StartServices(LoadSceneManager + "," + Preferences + R"(, "TestSlots",
            "GameStatisticsManager", "StorageManager", "StatsManager",
            {"class": "DatabaseManager",
                "clothesDatabase": {"class": "ClothesDatabase", "entities": [
                    {"class": "ClothesInfo", "clothesName": "Cap", "statsUpgrade": [
                        {"statName": "Stat/MaxHP", "modifier": 1}, {"statName": "Stat/Unknown", "modifier": 9}]},
                    {"class": "ClothesInfo", "clothesName": "Coat", "statsUpgrade": [
                        {"statName": "Stat/MaxHP", "modifier": 2}]}]},
                "statSkillDatabase": {"class": "StatSkillDatabase", "entities": [{"class": "StatSkillInfo",
                    "statSkillName": "Health", "statTypeName": "Stat/MaxHP", "increaseArg": 0.5}]},
                "statTypeDatabase": {"class": "StatTypeDatabase", "entities": [)" +
                      stats + "]}}");
        Stats().AddListener<StatsRecalculateEvent>(this, &StatsManagerTest::OnRecalculate, EventContextType::Global);
    }

    void OnRecalculate(const StatsRecalculateEventParametrs&) { ++recalculations; }
    IStatsManager& Stats() { return Bean<IStatsManager>(); }

    int recalculations = 0;
};
}

TEST_F(StatsManagerTest, EquipmentMovesTheArgumentAlongTheCurve)
{
    StartGame(R"({"class": "StatTypeInfo", "statName": "Stat/MaxHP", "valueCurve": [[1, 100], [11, 200]]},
                 {"class": "StatTypeInfo", "statName": "Stat/Effect/Fly", "valueCurve": [[0, 3]]})");
    ExpectError("Cap.statsUpgrade.[1].statName: there is no stat 'Stat/Unknown'");
    EXPECT_EQ(Stats().GetStatModifiers(StatTypes::MaxHP), 1.0f);
    EXPECT_EQ(Stats().GetStatValue(StatTypes::MaxHP), 100.0f);
    for (const char* item : {"Cap", "Coat", "Health"})
        Bean<ISlotsManager>().EquipItem(item);
    EXPECT_EQ(recalculations, 3);
    EXPECT_EQ(Stats().GetStatModifiers(StatTypes::MaxHP), 4.5f);
    EXPECT_FLOAT_EQ(Stats().GetStatValue(StatTypes::MaxHP), 135.0f);
    EXPECT_EQ(Stats().GetStatMaxValue(StatTypes::MaxHP), 200.0f);
    EXPECT_EQ(Stats().GetStatValue(StatTypes::Fly), 3.0f);
}

TEST_F(StatsManagerTest, UnknownStatsCountAsNothingAndAreToldOnce)
{
    StartGame("");
    for (const char* field :
         {"Cap.statsUpgrade.[0]", "Cap.statsUpgrade.[1]", "Coat.statsUpgrade.[0]", "Health.statTypeName"})
        ExpectError(field);
    Bean<ISlotsManager>().EquipItem("Cap");
    EXPECT_EQ(recalculations, 0);
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ(Stats().GetStatValue(StatTypes::MaxHP), 0.0f);
    ExpectError("No entry 'Stat/MaxHP' in the catalogue");
    EXPECT_EQ(Stats().GetStatMaxValue(StatTypes::MaxHP), 0.0f);
}
