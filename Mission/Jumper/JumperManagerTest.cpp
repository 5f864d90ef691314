#include "Engine/Data/Templates.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Jumper/IJumperManager.h"
#include "Mission/Jumper/SimpleJumper.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class JumperManagerTest : public MissionTest
{
protected:
    // A pad that throws upwards at 8 m/s.
    SimpleJumper& MakePad(const Vector3& position)
    {
        ContentFiles::Define("Pad", R"({"name": "Pad", "SimpleJumper": {"forceMultipler": 8},
            "BoxCollider": {"trigger": true, "centre": [0, 0.5, 0], "size": [2, 1, 2]}})");
        SceneObject& object = SceneObject::Copy(Templates::Get("Pad"), position, {});
        auto& pad = *object.Get<SimpleJumper>();
        pad.Init(Bean<IJumperManager>(), Bean<IVFXManager>());
        return pad;
    }

    float HighestIn(const SceneObject& object, float seconds)
    {
        float highest = -INFINITY;
        for (float time = 0.0f; time < seconds; time += 0.02f)
        {
            world.RunFrame(0.02f);
            highest = std::max(highest, object.Position().y);
        }
        return highest;
    }
};
}

TEST_F(JumperManagerTest, ThrowsThePlayerAndCountsIt)
{
    const auto& statistics = Bean<IGameStatisticsManager>();
    const float before = statistics.GetRate(GameStatisticsType::UseJumper);
    MakePad({0, 0, 5});
    Player().TeleportPlayer({0, 0.1f, 5}, {}, true);
    EXPECT_GT(HighestIn(Player().GetPlayerTransform(), 0.6f), 1.5f);
    EXPECT_EQ(statistics.GetRate(GameStatisticsType::UseJumper), before + 1.0f);
}

TEST_F(JumperManagerTest, ThrowsLooseThingsAgainAndAgain)
{
    MakePad({0, 0, 5});
    SceneObject& crate = SceneObject::Create("Crate");
    crate.SetPosition({0, 1.6f, 5});
    crate.Add<BoxCollider>();
    crate.Add<Rigidbody>().SetMass(40.0f);
    EXPECT_GT(HighestIn(crate, 1.2f), 2.2f);
    crate.SetPosition({0, 1.6f, 5});
    crate.Get<Rigidbody>()->SetVelocity({});
    EXPECT_GT(HighestIn(crate, 1.2f), 2.2f);

    // Pads that are off throw nothing.
    Scenes::FindComponent<SimpleJumper>()->ToggleJumper(false);
    crate.SetPosition({0, 1.6f, 5});
    world.Run(1.5f);
    EXPECT_LT(HighestIn(crate, 2.0f), 0.7f);
}
