#pragma once

#include "Engine/Window/Screen.h"

// The screen compared with the one for which layouts are made.
namespace ScreenUtils
{
constexpr int TemplateWidth = 1920; // pixels
constexpr int TemplateHeight = 1080;
constexpr float TemplateDpi = 160.0f;
constexpr int MediumScreenHeight = 400;
constexpr int LargeScreenHeight = 720;

inline float ScaleRatio()
{
    return static_cast<float>(Screen::Width() + Screen::Height()) / (TemplateWidth + TemplateHeight);
}
inline float ScaleRatioHeight()
{
    return static_cast<float>(Screen::Height()) / TemplateHeight;
}

// Pixels a point, which is equally large on all screens.
inline float DpxRatio()
{
    return Screen::Dpi() > 0.0f ? Screen::Dpi() / TemplateDpi : 1.0f;
}
}
