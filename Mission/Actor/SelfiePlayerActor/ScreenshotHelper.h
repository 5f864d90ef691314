#pragma once

// Keeps what the screen shows as a photo.
namespace ScreenshotHelper
{
// Into the gallery of the device. Call it at the end of a frame.
void CaptureScreenshot();
}
