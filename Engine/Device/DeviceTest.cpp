#include "Engine/Device/Device.h"

#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/Time.h"

#include <cstdlib>
#include <filesystem>
#include <unistd.h>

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

TEST_F(DeviceTest, PhotosOfOneNameAreAllKept)
{
    const std::string home = std::getenv("HOME") ? std::getenv("HOME") : "";
    const auto folder = std::filesystem::temp_directory_path() / ("photos-" + std::to_string(getpid()));
    setenv("HOME", folder.c_str(), 1);
    Device::UseReal();
    for (const char* photo : {"first", "second", "third"})
        Device::SaveToGallery("album", "12-30.png", photo);
    Device::SetFacts({});
    setenv("HOME", home.c_str(), 1);
    EXPECT_EQ(std::filesystem::file_size(folder / "Pictures/album/12-30.png"), 5u);
    EXPECT_EQ(std::filesystem::file_size(folder / "Pictures/album/12-30 (1).png"), 6u);
    EXPECT_TRUE(std::filesystem::exists(folder / "Pictures/album/12-30 (2).png"));
    std::filesystem::remove_all(folder);
}
