#include "Engine/Device/Device.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Data/Fields.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/DelayedCall.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Engine/Storage/SafeFile.h"
#include "Engine/Window/Window.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <fmt/format.h>

#include <algorithm>
#include <clocale>
#include <cstdlib>
#include <fstream>
#include <ifaddrs.h>
#include <langinfo.h>
#include <map>
#include <mutex>
#include <net/if.h>
#include <random>
#include <utility>

namespace
{
constexpr const char* DeviceConfigFile = "Config/Device";
constexpr const char* UniqueIdKey = "UniqueDeviceId";

DeviceFacts facts;
bool isReal = false;

std::mutex preferencesMutex; // services set them on threads of their own
std::map<std::string, std::string> systemPreferences;

Signal<const std::string&> advertisingIdAsked;

void TellAdvertisingId()
{
    std::exchange(advertisingIdAsked, {}).Raise(facts.advertisingId);
}

// What a line such as "model name : ..." says in a file of the system.
std::string ReadLineOf(const char* file, std::string_view name)
{
    std::ifstream stream(file);
    for (std::string line; std::getline(stream, line);)
        if (const size_t colon = line.find(": "); line.starts_with(name) && colon != std::string::npos)
            return line.substr(colon + 2);
    return {};
}

void ReadGraphics()
{
    facts.graphicsName = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    facts.hasGraphicsChip = !facts.graphicsName.starts_with("llvmpipe") && !facts.graphicsName.starts_with("softpipe");
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &facts.largestTexture);
    GLint version = 0;
    glGetIntegerv(GL_MINOR_VERSION, &version);
    facts.shaderLevel = version == 0 ? 35 : version == 1 ? 45 : 50;
}

std::string ReadLanguage()
{
    // Such as "pt_BR.UTF-8".
    const char* variable = std::getenv("LANG");
    std::string language = variable ? variable : "";
    language.resize(std::min(language.find_first_of(".@"), language.size()));
    std::replace(language.begin(), language.end(), '_', '-');
    return language.size() < 2 || language == "POSIX" ? "en" : language;
}

char ReadDecimalSign()
{
    const locale_t locale = newlocale(LC_ALL_MASK, "", nullptr);
    if (!locale)
        return '.';
    const char sign = *nl_langinfo_l(RADIXCHAR, locale) == ',' ? ',' : '.'; // Pashto's own takes two bytes
    freelocale(locale);
    return sign;
}

bool IsAnyNetworkUp()
{
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0)
        return false;
    bool isFound = false;
    for (const ifaddrs* entry = first; entry; entry = entry->ifa_next)
        isFound |= entry->ifa_addr && (entry->ifa_flags & IFF_UP) && !(entry->ifa_flags & IFF_LOOPBACK);
    freeifaddrs(first);
    return isFound;
}
}

void ScreenInsets::Describe(Fields& fields)
{
    fields("left", left)("right", right)("top", top)("bottom", bottom);
}

void DeviceFacts::Describe(Fields& fields)
{
    fields("platform", platform)("osLevel", osLevel)("model", model)("hardwareName", hardwareName);
    fields("processorCount", processorCount)("processorMegahertz", processorMegahertz);
    fields("memoryMegabytes", memoryMegabytes)("hasGraphicsChip", hasGraphicsChip)("graphicsName", graphicsName)(
        "graphicsApi", graphicsApi);
    fields("graphicsMegabytes", graphicsMegabytes)("shaderLevel", shaderLevel)("largestTexture", largestTexture);
    fields("hasInstancing", hasInstancing)("insets", insets)("language", language);
    fields("advertisingId", advertisingId);
}

const DeviceFacts& Device::Facts()
{
    return facts;
}

bool Device::HasNetwork()
{
    return isReal ? IsAnyNetworkUp() : facts.hasNetwork;
}

void Device::SetFacts(DeviceFacts newFacts)
{
    facts = std::move(newFacts);
    isReal = false;
}

void Device::UseReal()
{
    facts = {};
    facts.model = SDL_GetPlatform();
    facts.hardwareName = ReadLineOf("/proc/cpuinfo", "model name");
    facts.processorMegahertz = std::atoi(ReadLineOf("/proc/cpuinfo", "cpu MHz").c_str());
    facts.processorCount = SDL_GetCPUCount();
    facts.memoryMegabytes = SDL_GetSystemRAM();
    if (Window::IsOpen())
        ReadGraphics();
    facts.language = ReadLanguage();
    facts.decimalSign = ReadDecimalSign();
    isReal = true;
    if (!ContentFiles::Exists(DeviceConfigFile))
        return;
    DataReader reader(DeviceConfigFile);
    FieldTypeOf<DeviceFacts>().Read(reader.Parse(), &facts, reader);
    reader.Finish();
}

std::string Device::UniqueId()
{
    KeyValueStore& store = KeyValueStore::Main();
    if (!isReal)
        return "plain-device";
    if (!store.Has(UniqueIdKey))
    {
        std::random_device random;
        store.SetText(UniqueIdKey, fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random()));
        store.Save();
    }
    return store.GetText(UniqueIdKey);
}

void Device::RequestAdvertisingId(const Delegate<const std::string&>& answer)
{
    advertisingIdAsked.Add(answer);
    DelayedCalls::Add(&TellAdvertisingId, 0.0f, true);
}

void Device::OpenLink(const std::string& address)
{
    constexpr std::array kinds{"https://", "http://", "market://", "mailto:"};
    if (std::none_of(kinds.begin(), kinds.end(), [&](const char* kind) { return address.starts_with(kind); }))
        return Log::Warning("{} is no link to a page, the store or a mail", address);
    Log::Info("Opens {}", address);
    if (isReal && SDL_OpenURL(address.c_str()) != 0)
        Log::Warning("The link cannot be opened: {}", SDL_GetError());
}

std::string Device::ToLinkPart(std::string_view text)
{
    std::string result;
    for (const char character : text)
    {
        const bool isPlain = (character >= '0' && character <= '9') || (character >= 'A' && character <= 'Z') ||
                             (character >= 'a' && character <= 'z') ||
                             std::string_view("-_.~").find(character) != std::string_view::npos;
        if (isPlain)
            result += character;
        else
            result += fmt::format("%{:02X}", static_cast<unsigned char>(character));
    }
    return result;
}

void Device::SaveToGallery(const std::string& album, const std::string& name, std::string_view png)
{
    const char* home = std::getenv("HOME");
    Log::Info("Saves {} to the gallery, album {}", name, album);
    if (!isReal || !home)
        return;
    const std::filesystem::path folder = std::filesystem::path(home) / "Pictures" / album, plain = name;
    std::filesystem::path file = folder / plain;
    for (int copy = 1; std::filesystem::exists(file); ++copy)
        file = folder / fmt::format("{} ({}){}", plain.stem().string(), copy, plain.extension().string());
    SafeFile::Write(file, png);
}

std::string Device::SystemPreference(const std::string& key)
{
    const std::lock_guard lock(preferencesMutex);
    const auto entry = systemPreferences.find(key);
    return entry == systemPreferences.end() ? "" : entry->second;
}

void Device::SetSystemPreference(const std::string& key, std::string text)
{
    const std::lock_guard lock(preferencesMutex);
    systemPreferences[key] = std::move(text);
}
