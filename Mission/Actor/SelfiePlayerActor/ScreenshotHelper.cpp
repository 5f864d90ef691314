#include "Mission/Actor/SelfiePlayerActor/ScreenshotHelper.h"

#include "Engine/Device/Device.h"
#include "Engine/Picture/Picture.h"

#include <fmt/chrono.h>

#include <ctime>

static constexpr const char* AlbumFolder = "dravon";

void ScreenshotHelper::CaptureScreenshot()
{
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    Device::SaveToGallery(AlbumFolder, fmt::format("screen_{:%Y-%m-%d_%H-%M-%S}.png", local),
                          Picture::Capture().EncodePng());
}
