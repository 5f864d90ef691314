#include "Engine/Device/Application.h"

#include "Engine/Data/Fields.h"
#include "Engine/Device/Device.h"
#include "Engine/Window/Window.h"
#include "Engine/World.h"

#include <fmt/format.h>

#include <filesystem>
#include <random>

namespace
{
struct TemporaryFolder
{
    std::string path;

    TemporaryFolder()
    {
        path = (std::filesystem::temp_directory_path() / fmt::format("dravon-{:08x}", std::random_device()())).string();
        std::filesystem::create_directories(path);
    }
    ~TemporaryFolder()
    {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
};

std::string dataFolder;
}

void Application::Describe(Fields& fields)
{
    fields("name", name)("identifier", identifier)("website", website);
    fields("feedbackAddress", feedbackAddress)("storeLinkPrefix", storeLinkPrefix)("storeWebsite", storeWebsite);
}

const Application& Application::Get()
{
    static const auto application = ReadRecord<Application>("Config/Application");
    return application;
}

bool Application::IsDevelopmentBuild()
{
#ifdef NDEBUG
    return false;
#else
    return true;
#endif
}

void Application::Quit()
{
    constexpr int android8 = 26;
    const DeviceFacts& device = Device::Facts();
    if (device.platform == DevicePlatform::Android && device.osLevel >= android8)
        Window::PutIntoBackground();
    else
        World::Quit();
}

const std::string& Application::DataFolder()
{
    if (!dataFolder.empty())
        return dataFolder;
    static const TemporaryFolder temporary;
    return temporary.path;
}

void Application::SetDataFolder(std::string folder)
{
    dataFolder = std::move(folder);
}
