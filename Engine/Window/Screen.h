#pragma once

#include "Engine/Maths/Shapes.h"

// What the game is seen on. Without a window the size is the one that was set, so that layouts work the same.
class Screen
{
public:
    // In pixels.
    static int Width() { return width; }
    static int Height() { return height; }
    static float Aspect() { return static_cast<float>(width) / static_cast<float>(height); }
    static void SetSize(int newWidth, int newHeight)
    {
        width = newWidth > 0 ? newWidth : 1;
        height = newHeight > 0 ? newHeight : 1;
    }

    // Dots per inch; 0 when unknown.
    static float Dpi() { return dpi; }
    static void SetDpi(float newDpi) { dpi = newDpi; }

    // Frames per second that the display can show.
    static float RefreshRate() { return refreshRate; }
    static void SetRefreshRate(float newRate) { refreshRate = newRate; }

    // Frames per second that the game wants, at most the display's.
    static float TargetFrameRate() { return targetFrameRate; }
    static void SetTargetFrameRate(float newRate) { targetFrameRate = newRate > 1.0f ? newRate : 1.0f; }

private:
    static inline int width = 1280;
    static inline int height = 720;
    static inline float dpi = 0.0f;
    static inline float refreshRate = 60.0f;
    static inline float targetFrameRate = 60.0f;
};
