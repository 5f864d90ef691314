#pragma once

#include "Engine/Picture/Picture.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Window/Screen.h"
#include "Engine/Window/Window.h"

// Opened before the world and closed after it.
struct HiddenWindow
{
    Window window{{.width = 160, .height = 120, .isHidden = true}};
};

// A test that draws and looks at the picture. Only for what is about pictures: opening the surface takes a while.
class PictureTest : private HiddenWindow, public WorldTest
{
protected:
    // Runs a frame and returns what it shows.
    Image Draw()
    {
        world.RunFrame(0.0f);
        return Picture::Capture();
    }
};
