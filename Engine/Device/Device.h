#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Objects/Delegate.h"

#include <string>
#include <string_view>

class Fields;

NAMED_ENUM(DevicePlatform, Desktop = 0, Android = 1, Ios = 2)

// How much of the screen a cut-out or the system's bars cover, in pixels.
struct ScreenInsets
{
    float left = 0.0f;
    float right = 0.0f;
    float top = 0.0f;
    float bottom = 0.0f;

    void Describe(Fields& fields);
};

NAMED_ENUM(GraphicsApi, OpenGlEs3 = 0, Vulkan = 1, Metal = 2)

// What there is to know of a device. The values here are those of a plain one, so that tests and runs without a window
// are alike on all machines.
struct DeviceFacts
{
    DevicePlatform platform = DevicePlatform::Desktop;
    int osLevel = 30; // on Android the API level
    std::string model = "Plain device";
    std::string hardwareName = "plain"; // of the processor
    int processorCount = 8;
    int processorMegahertz = 2000;
    int memoryMegabytes = 8192;

    std::string graphicsName = "plain";
    bool hasGraphicsChip = true; // else the processor draws
    GraphicsApi graphicsApi = GraphicsApi::OpenGlEs3;
    int graphicsMegabytes = 2048;
    int shaderLevel = 35; // 35 is OpenGL ES 3.0, 45 is 3.1, 50 is 3.2
    int largestTexture = 4096;
    bool hasInstancing = true;

    ScreenInsets insets;
    std::string language = "en"; // "pt-BR" with a region
    char decimalSign = '.';
    bool hasNetwork = true;    // ask Device::HasNetwork, it changes
    std::string advertisingId; // ask Device::RequestAdvertisingId

    void Describe(Fields& fields);
};

// The device that the game runs on.
namespace Device
{
const DeviceFacts& Facts();
void SetFacts(DeviceFacts facts);

// Takes the facts of this very machine, once the window is open; from then on links are opened and pictures saved for
// real. What Config/Device.json sets goes before them, to try out other devices.
void UseReal();

bool HasNetwork();

// The same as long as the saved data exists.
std::string UniqueId();

// Answers in a later frame; with an empty text where the player or the device doesn't give it.
void RequestAdvertisingId(const Delegate<const std::string&>& answer);

// In the browser, the store or the mail program.
void OpenLink(const std::string& address);

// A text as a part of a link: "Hi there!" becomes "Hi%20there%21".
std::string ToLinkPart(std::string_view text);

// Puts a PNG file into the user's pictures, beside those of the same name.
void SaveToGallery(const std::string& album, const std::string& name, std::string_view png);

// Texts that the system and its services leave for all programs; empty when there is none.
std::string SystemPreference(const std::string& key);
void SetSystemPreference(const std::string& key, std::string text);
}
