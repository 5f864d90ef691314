#include "Engine/Interface/LayoutRect.h"
#include "Engine/Objects/Scene.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Camera/ICameraManager.h"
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

TEST_F(MiniGamesTest, TheCityIsNotDrawnBehindTheLock)
{
    const SceneObject& camera = Bean<ICameraManager>().GetGameCameraTransform();
    Launch("ATMHackingActor");
    world.Run(0.1f);
    EXPECT_FALSE(camera.IsActive());
    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
    EXPECT_FALSE(camera.IsActive());
    Bean<ICanvasManager>().OpenSceneView();
    EXPECT_FALSE(camera.IsActive());
    Press(InputType::MiniGameEnd);
    EXPECT_TRUE(camera.IsActive());
}

TEST_F(MiniGamesTest, WhoRunsTooSlowlyIsThrownOff)
{
    Player().TeleportPlayer({-167.0f, 0.1f, -67.0f}, Quaternion::Identity, true); // beside a treadmill
    Launch("TreadmillActor");
    RunUntil([this] { return Mode() == "RagdollPlayerActor"; });
}

TEST_F(MiniGamesTest, AStickLeadsThroughTheLock)
{
    Launch("ATMHackingActor");
    world.Run(0.1f);
    const SceneObject& area = *Scenes::FindObject("Hud/CashMachine/Safe/Area");
    const LayoutRect& handle = *area.Find("Handle")->Get<LayoutRect>();
    std::vector<Vector2> path;
    for (const auto& part : area.Children())
        if (part->Name().starts_with("Point"))
            path.push_back(part->Get<LayoutRect>()->AnchoredPosition());
    ASSERT_GT(path.size(), 1u);

    size_t next = 1;
    for (int i = 0; i < 750 && Mode() == "ATMHackingActor"; ++i) // 15 of 20 seconds
    {
        const Vector2 way = path[next] - handle.AnchoredPosition();
        if (way.Length() < 12.0f && next + 1 < path.size())
            ++next;
        const Vector2 push = way.Normalised();
        Hold(InputType::HorizontalMove, push.x);
        Hold(InputType::VerticalMove, push.y);
        world.RunFrame(0.02f);
    }
    EXPECT_EQ(Mode(), "DefaultPlayerActor");
}
