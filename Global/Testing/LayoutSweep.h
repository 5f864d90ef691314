#pragma once

#include "Engine/Testing/LayoutCheck.h"
#include "Engine/Window/Screen.h"
#include "Engine/World.h"
#include "Global/Localization/ILocalizationManager.h"

#include <gtest/gtest.h>

#include <set>

// What lies behind all else or is meant to stand over a corner, an edge or a groove.
inline bool IsDecoration(const std::string& fault)
{
    for (const char* name : {"/Shade", "/Shadow", "/Figure", "/Badge", "/Accepted", "/Knob", "/Way/Bar", "Map/Picture"})
        if (fault.find(name) != std::string::npos && fault.find("too small") == std::string::npos)
            return true;
    return false;
}

// Looks at what can be seen below some objects in all languages, on a phone held both ways and on a tablet.
inline void CheckLayouts(World& world, ILocalizationManager& localization, const std::vector<const char*>& roots)
{
    constexpr Vector2 screens[] = {{2400, 1080}, {720, 1280}, {1024, 768}};
    std::set<std::string> faults;
    for (const LanguageType language : localization.GetAvaibleLanguages())
    {
        localization.ChangeLanguage(language);
        for (const Vector2 size : screens)
        {
            Screen::SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
            for (int frame = 0; frame < 3; ++frame)
                world.RunFrame(0.2f); // also what comes in has arrived
            for (const char* root : roots)
                for (const std::string& fault : LayoutCheck::FaultsOf(*Scenes::FindObject(root), size))
                    if (!IsDecoration(fault))
                        faults.insert(fmt::format("{} x {}: {}", size.x, size.y, fault));
        }
    }
    for (const std::string& fault : faults)
        ADD_FAILURE() << fault;
}
