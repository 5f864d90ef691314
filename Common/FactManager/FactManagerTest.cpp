/*
 * Checks who hears a fact, with real scenes: a menu that holds the global manager and a global
 * witness, and missions that each bring a witness and a FactManager. A witness writes the name of
 * its object and the id from the fact, so each entry tells who received what.
 */
#include "Common/FactManager/FactManager.h"

#include "Bindero/Core/GlobalContext.h"
#include "Bindero/Core/SceneContext.h"
#include "Engine/Testing/WorldTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace
{
std::vector<std::string> received;

class FactWitness final : public Component, public IBean, public IFactReceiver
{
public:
    using IFactReceiver::ReceiveEvent;
    void ReceiveEvent(const DeadNPCContainer& data) override
    {
        received.push_back(Object().Name() + " " + std::to_string(data.ownerID));
    }
};
const ComponentClass<FactWitness> factWitnessClass{"TestFactWitness", Singleton};

class FactManagerTest : public WorldTest
{
protected:
    FactManagerTest()
    {
        // The list outlives a single test.
        received.clear();
        ContentFiles::Define("Scenes/Menu", R"({"objects": [
            {"name": "Context", "components": [{"class": "GlobalContext"}]},
            {"name": "Facts", "components": [{"class": "GlobalFactManager"}]},
            {"name": "Statistics", "components": [{"class": "TestFactWitness"}]}]})");
        world.LoadScene("Menu");
    }

    void LoadMission(const std::string& quest)
    {
        // The quest also names the object of the witness, so Kill(7) in "Heist" gives "Heist 7".
        LoadScene(R"({"objects": [
            {"name": "Context", "components": [{"class": "SceneContext"}]},
            {"name": ")" +
                      quest + R"(", "components": [{"class": "TestFactWitness"}, {"class": "FactManager"}]}]})",
                  quest);
    }

    static void Kill(int id) { SceneContext::Instance().GetBean<IFactManager>().SendEvent(DeadNPCContainer(id)); }
};
}

TEST_F(FactManagerTest, TellsTheGlobalReceiversAndThoseOfTheMission)
{
    LoadMission("Heist");
    Kill(7);
    // Both receivers are added in one call, in the order of the injection, which is not checked
    // here.
    EXPECT_THAT(received, testing::UnorderedElementsAre("Statistics 7", "Heist 7"));
}

TEST_F(FactManagerTest, ForgetsTheReceiversOfAnEarlierMission)
{
    LoadMission("Heist");
    LoadMission("Race");
    Kill(8);
    // The global witness keeps its place from the first mission and Race is appended after it, so
    // here the order is certain.
    EXPECT_THAT(received, ElementsAre("Statistics 8", "Race 8"));
    EXPECT_EQ(SceneContext::Instance().GetBean<IGlobalFactManager>().GetManagersCount(), 1);
}
