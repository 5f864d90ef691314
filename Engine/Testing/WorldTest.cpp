#include "Engine/Testing/WorldTest.h"

#include "Engine/Picture/Picture.h"
#include "Engine/Picture/Shader.h"
#include "Engine/Window/Screen.h"

namespace
{
// No test depends on the day, or on those before it.
class EqualBeginnings final : public testing::EmptyTestEventListener
{
public:
    static bool Install()
    {
        testing::UnitTest::GetInstance()->listeners().Append(new EqualBeginnings);
        return true;
    }

    void OnTestStart(const testing::TestInfo&) override
    {
        // It never answers. As shipped, rewards and discounts go by the device's clock.
        ContentFiles::Define("Config/TimeService", R"({"form": "Server"})");
        Screen::SetSize(1280, 720);
        Screen::SetDpi(0.0f);
        Screen::SetRefreshRate(60.0f);
        Screen::SetTargetFrameRate(60.0f);
        Picture::SetQualityLevel(3);
        Shader::SetLevel(900);
    }
};
[[maybe_unused]] const bool equalBeginnings = EqualBeginnings::Install();
}
