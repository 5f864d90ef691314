#include "Engine/Testing/WorldTest.h"

namespace
{
// As shipped, rewards and discounts go by the device's clock, and tests would differ from day to day. So each begins
// with a time service that never answers.
class TestsKnowNoDate final : public testing::EmptyTestEventListener
{
public:
    static bool Install()
    {
        testing::UnitTest::GetInstance()->listeners().Append(new TestsKnowNoDate);
        return true;
    }

    void OnTestStart(const testing::TestInfo&) override
    {
        ContentFiles::Define("Config/TimeService", R"({"form": "Server"})");
    }
};
[[maybe_unused]] const bool testsKnowNoDate = TestsKnowNoDate::Install();
}
