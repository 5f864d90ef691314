#pragma once

#include "Engine/Picture/Image.h"
#include "Engine/World.h"

#include <string>

// Draws each frame of the game when there is a Window to draw on.
class Picture final : public EngineSystem
{
public:
    Picture();
    ~Picture() override;

    void BeginFrame() override;
    void Draw() override;
    void EndFrame() override;

    // What this frame shows; for routines that waited for Wait::EndOfFrame(). Empty without a window.
    static Image Capture();

    // Writes the picture of the next frame that is drawn into a PNG file.
    static void SaveScreenshot(std::string path);

private:
    static inline std::string screenshotPath;
};
