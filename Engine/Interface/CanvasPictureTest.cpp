#include "Engine/Interface/Interface.h"
#include "Engine/Testing/PictureTest.h"

using CanvasPictureTest = PictureTest;

TEST_F(CanvasPictureTest, WhatClosesIsGoneEvenWhenAFingerComesBeforeThePicture)
{
    const Scene& scene =
        LoadScene(R"({"objects": [{"name": "Canvas", "Canvas": {}, "children": [{"name": "Dialog", "Image": {}}]}]})");
    EXPECT_EQ(Draw().At(80, 60)[0], 255);
    scene.Find("Canvas/Dialog")->SetActive(false);
    Interface::ElementsAt({80, 60});
    EXPECT_EQ(Draw().At(80, 60)[0], 0);
}
