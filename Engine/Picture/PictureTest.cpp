#include "Engine/Testing/PictureTest.h"

#include <filesystem>
#include <fstream>
#include <unistd.h>

TEST_F(PictureTest, ScreenshotHoldsWhatTheFrameShows)
{
    LoadScene(R"({"objects": [{"name": "Eye", "components": [
        {"class": "Camera", "background": "Colour", "backgroundColour": "#2040ff"}]}]})");
    const std::string path =
        std::filesystem::temp_directory_path() / ("screenshot-" + std::to_string(getpid()) + ".png");
    Picture::SaveScreenshot(path);
    world.RunFrame(0.0f);

    std::ifstream file(path, std::ios::binary);
    const Image image = Image::Decode(std::string(std::istreambuf_iterator<char>(file), {}));
    std::filesystem::remove(path);
    ASSERT_EQ(image.width, 160);
    ASSERT_EQ(image.height, 120);
    EXPECT_EQ(image.At(80, 60)[1], 0x40);
    EXPECT_EQ(image.At(80, 60)[2], 0xff);
}
