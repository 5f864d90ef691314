#include "Engine/Device/Device.h"

#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/Time.h"

using DeviceTest = WorldTest;

TEST_F(DeviceTest, TheAdvertisingIdComesInALaterFrameAlsoWhileTheGameStandsStill)
{
    static std::vector<std::string> answers;
    answers.clear();
    DeviceFacts facts;
    facts.advertisingId = "1234";
    Device::SetFacts(facts);
    Time::SetScale(0.0f);
    Device::RequestAdvertisingId({[](const std::string& id) { answers.push_back(id); }});
    EXPECT_TRUE(answers.empty());
    world.Run(0.1f);
    EXPECT_EQ(answers, std::vector<std::string>{"1234"});
}

TEST_F(DeviceTest, TextsInLinksKeepTheirMeaning)
{
    EXPECT_EQ(Device::ToLinkPart("Über uns & mehr: 100%?"), "%C3%9Cber%20uns%20%26%20mehr%3A%20100%25%3F");
    EXPECT_EQ(Device::ToLinkPart("a-b_c.d~9"), "a-b_c.d~9");
}
