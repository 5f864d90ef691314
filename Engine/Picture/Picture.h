#pragma once

#include "Engine/Picture/Image.h"
#include "Engine/World.h"

#include <string>
#include <vector>

class Camera;

// Draws each frame of the game when there is a Window to draw on: shadows, then what each camera sees.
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

    // For runs that nobody watches: draws no frames but those for SaveScreenshot.
    static void DrawOnlyScreenshots() { isWatched = false; }

    // Whether this frame is drawn; for all who paint.
    static bool IsDrawing();

    // 0..3; see PictureSettings.
    static int QualityLevel() { return quality; }
    static void SetQualityLevel(int level);

    // Of the last frame.
    static int DrawingCalls() { return drawingCalls; }
    static int DrawnTriangles() { return drawnTriangles; }

    // Draws what these see, onto the screen or into their textures.
    static void DrawCameras(const std::vector<Camera*>& cameras);

private:
    static inline std::string screenshotPath;
    static inline bool isWatched = true;
    static inline int quality = 3;
    static inline int drawingCalls = 0;
    static inline int drawnTriangles = 0;
};
