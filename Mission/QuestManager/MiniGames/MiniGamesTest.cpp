#include "Common/Input/IInputManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Explosion/IExplodableManager.h"
#include "Mission/QuestManager/MiniGames/IMiniGameActor.h"
#include "Mission/QuestManager/MiniGames/TrainerTreadmill/TreadmillSettings.h"
#include "Mission/Testing/MissionTest.h"

#include <gtest/gtest.h>

namespace
{
class MiniGamesTest : public MissionTest
{
protected:
    std::string Mode()
    {
        const auto* actor = dynamic_cast<const Component*>(Bean<ICurrentActorProcessor>().GetCurrentActor());
        return std::string(actor->Class().Name());
    }
    void Launch(const char* actor)
    {
        dynamic_cast<IAvailableToMiniGame&>(*Bean<ICurrentActorProcessor>().GetCurrentActor())
            .LaunchMiniGame(*ComponentClassInfo::Find(actor), nullptr);
    }
    void Press(InputType button)
    {
        Bean<IInputManager>().RaiseInputEvent(button, 1.0f);
        Bean<IInputManager>().RaiseInputEvent(button, 0.0f);
    }
};
}

TEST(TreadmillSettingsTest, TakesTheBestFactorThatWasPassed)
{
    TreadmillSettings settings;
    settings.multiplyThresholds = {{5, 3}, {3, 2}, {7, 5}};
    for (const auto& [taps, factor, effect] : {std::tuple{3.0f, 1, 0}, {3.1f, 2, 2}, {6.0f, 3, 1}, {9.0f, 5, 3}})
    {
        EXPECT_EQ(settings.GetMultiply(taps), factor);
        EXPECT_EQ(settings.GetCeilIndexMultiplay(factor), effect);
    }
}

TEST_F(MiniGamesTest, EveryWayOutLeadsBackToTheGame)
{
    for (const char* game : {"TreadmillActor", "ATMHackingActor"})
    {
        Launch(game);
        world.Run(0.5f);
        EXPECT_EQ(Mode(), game);
        Press(InputType::MiniGameEnd);
        EXPECT_EQ(Mode(), "DefaultPlayerActor");
        world.Run(0.5f);
        EXPECT_EQ(Time::Scale(), 1.0f);

        Launch(game);
        world.Run(0.5f);
        KnockPlayerDown();
        EXPECT_EQ(Mode(), "RagdollPlayerActor");
        RunUntil([this] { return Mode() == "DefaultPlayerActor"; });
    }
}

TEST_F(MiniGamesTest, WhoRunsTooSlowlyIsThrownOff)
{
    Player().TeleportPlayer({-167.0f, 0.1f, -67.0f}, Quaternion::Identity, true); // beside a treadmill
    Launch("TreadmillActor");
    RunUntil([this] { return Mode() == "RagdollPlayerActor"; });
}
