#include "App/DemoPlayer.h"

#include "Engine/Input/Input.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Window/Screen.h"

namespace
{
// Logs what the player does.
class DemoPlayerDiary final : public Component
{
public:
    void Frame() override
    {
        for (const Pointer* touch : Input::Touches())
            Log::Info("finger at {:.0f}, {:.0f}", touch->position.x, touch->position.y);
        if (Input::IsKeyDown("W"))
            Log::Info("forward");
    }
};
const ComponentClass<DemoPlayerDiary> diaryClass{"TestDiary"};

class DemoPlayerTest : public WorldTest
{
protected:
    // What the demo finds wrong.
    std::string Play(const std::string& log)
    {
        ContentFiles::Define("Scenes/Diary", R"({"objects": [{"name": "Diary", "components": ["TestDiary"]}]})");
        ContentFiles::Define("Demos/Test", R"({"scene": "Diary", "seconds": 1, "log": [)" + log + R"(], "input": [
            {"at": 0.1, "touch": [[0, 0], [1, 0.5]], "seconds": 0.5},
            {"at": 0.7, "key": "W"}]})");
        DemoPlayer demo("Test");
        world.LoadScene(demo.Script().scene);
        for (int i = 0; i < 60; ++i)
        {
            demo.Play();
            world.RunFrame(1.0f / 60.0f);
        }

        std::string message;
        Log::SetListener([&](Log::Level, std::string_view line) { return message = line, false; });
        demo.Check();
        return message;
    }
};
}

TEST_F(DemoPlayerTest, GivesInputAndFollowsTheLog)
{
    Screen::SetSize(1000, 800);
    EXPECT_EQ(Play(R"("finger at 0, 0", "finger at 500, 200", "finger at 967, 387", "forward")"), "");
}

TEST_F(DemoPlayerTest, NamesTheFirstLineThatIsMissing)
{
    EXPECT_EQ(Play(R"("finger at 0, 0", "forward", "finger", "forward")"),
              "Demo 'Test': line 3 of 4 never came: finger");
}

TEST_F(DemoPlayerTest, AMissingLineFailsTheProgram)
{
    ContentFiles::Define("Demos/Test", R"({"scene": "Start", "log": ["silence"]})");
    DemoPlayer demo("Test");
    const int errorCount = Log::ErrorCount();
    demo.Check();
    EXPECT_EQ(Log::ErrorCount(), errorCount + 1);
}
