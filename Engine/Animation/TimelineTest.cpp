/*
 * Plays a two-second clip on a small scene and checks what it shows at the start, midway, at the
 * end and after stopping.
 */
#include "Engine/Animation/Timeline.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/Time.h"

using TimelineTest = WorldTest;

// Everything is checked while the game is paused.
TEST_F(TimelineTest, RunsInRealTimeAndLeavesNothingBehind)
{
    const Scene& scene = LoadScene(R"({"objects": [{"name": "Stage", "Timeline": {"clip": {
        "class": "AnimationClip", "length": 2, "tracks": [
            {"object": "Lamp", "field": "active", "keys": [[0, true], [1, false]]},
            {"object": "Train", "field": "position", "keys": [[0, [0, 0, 0]], [2, [0, 0, 10]]]}]}},
        "children": [{"name": "Lamp", "active": false}, {"name": "Train", "position": [0, 0, 5]}]}]})");
    Timeline& timeline = *scene.Find("Stage")->Get<Timeline>();
    const SceneObject& lamp = *scene.Find("Stage/Lamp");
    const SceneObject& train = *scene.Find("Stage/Train");
    Time::SetScale(0.0f);
    // The second round shows that stopping leaves the timeline fit to play again.
    for (int round = 0; round < 2; ++round)
    {
        timeline.Play();
        EXPECT_TRUE(lamp.IsActive());
        // The train rests at 5, so 0 proves that Play shows the first key at once, before a frame
        // runs.
        EXPECT_NEAR(train.Position().z, 0.0f, 0.01f);
        world.Run(1.1f);
        EXPECT_FALSE(lamp.IsActive());
        // The train covers 10 in 2 seconds, so 1.1 seconds bring it to 5.5. The tolerance leaves
        // room for the length of a frame.
        EXPECT_NEAR(train.Position().z, 5.5f, 0.3f);
        EXPECT_TRUE(timeline.IsPlaying());
        world.Run(1.0f);
        EXPECT_FALSE(timeline.IsPlaying());
        EXPECT_NEAR(train.Position().z, 10.0f, 0.01f); // until it is stopped

        timeline.Stop();
        EXPECT_FALSE(lamp.IsActive());
        EXPECT_NEAR(train.Position().z, 5.0f, 0.01f);
    }
    timeline.Play();
    // Switching the object off stops the timeline through SwitchedOff, without a call to Stop
    // here.
    scene.Find("Stage")->SetActive(false);
    EXPECT_FALSE(timeline.IsPlaying());
    EXPECT_NEAR(train.Position().z, 5.0f, 0.01f);
}
