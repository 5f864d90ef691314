#include "Engine/Device/Application.h"

#include "Engine/Device/Device.h"
#include "Engine/Testing/WorldTest.h"

using ApplicationTest = WorldTest;

TEST_F(ApplicationTest, NewerAndroidsKeepTheGameInTheBackground)
{
    const DeviceFacts before = Device::Facts();
    DeviceFacts facts = before;
    facts.platform = DevicePlatform::Android;
    facts.osLevel = 26;
    Device::SetFacts(facts);
    Application::Quit();
    EXPECT_FALSE(World::IsQuitting());

    facts.osLevel = 25;
    Device::SetFacts(facts);
    Application::Quit();
    EXPECT_TRUE(World::IsQuitting());
    Device::SetFacts(before);
}
