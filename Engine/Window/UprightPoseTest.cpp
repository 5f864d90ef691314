#include "Engine/Testing/WorldTest.h"
#include "Engine/Window/Screen.h"

class UprightPoseTest : public WorldTest
{
};

TEST_F(UprightPoseTest, ObjectsGoThereAndBackAsTheScreenTurns)
{
    const SceneObject& object = *LoadScene(R"({"objects": [{"name": "Statue", "position": [1, 2, 3], "components": [
        {"class": "UprightPose", "position": [4, 5, 6], "rotation": [0, 90, 0]}]}]})")
                                     .Find("Statue");
    const int width = Screen::Width();
    const int height = Screen::Height();
    for (int turn = 0; turn < 2; ++turn)
    {
        Screen::SetSize(720, 1280);
        world.RunFrame(0.01f);
        EXPECT_EQ(object.Position(), (Vector3{4, 5, 6}));
        EXPECT_NEAR(object.Forward().x, 1.0f, 1e-5f);

        Screen::SetSize(1280, 720);
        world.RunFrame(0.01f);
        EXPECT_EQ(object.Position(), (Vector3{1, 2, 3}));
        EXPECT_NEAR(object.Forward().z, 1.0f, 1e-5f);
    }
    Screen::SetSize(width, height);
}
