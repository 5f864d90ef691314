/*
 * Paints rectangles over the test screen and reads single pixels back. Draws cover each other in
 * the order in which they are made, so an expected colour is that of the last one that clip and
 * masks let through at that place. Broken pictures and shaders are checked by the error that names
 * them and, for pictures, by the magenta shown in their stead.
 */
#include "Engine/Picture/Painter.h"

#include "Engine/Picture/Shader.h"
#include "Engine/Picture/Texture.h"
#include "Engine/Testing/PictureTest.h"

namespace
{
// Fills a rectangle of the screen.
void Fill(PaintMesh& mesh, const Rect& area, const Colour& colour)
{
    const PaintVertex vertices[] = {{{area.x, area.y, 0}, {0, 0}, colour},
                                    {{area.Right(), area.y, 0}, {1, 0}, colour},
                                    {{area.Right(), area.Top(), 0}, {1, 1}, colour},
                                    {{area.x, area.Top(), 0}, {0, 1}, colour}};
    mesh.Set(vertices, std::array<uint32_t, 6>{0, 1, 2, 0, 2, 3});
}

const std::array<int, 3> Red{255, 0, 0}, Green{0, 255, 0}, Blue{0, 0, 255}, Magenta{255, 0, 255};

std::array<int, 3> At(const Image& image, int x, int y)
{
    // The rows of an image count from the top, while y goes up: with a height of 120, y 30 is row
    // 89.
    const uint8_t* pixel = image.At(x, image.height - 1 - y);
    return {pixel[0], pixel[1], pixel[2]};
}
}

class PainterTest : public PictureTest
{
protected:
    PainterTest() { world.RunFrame(0.0f); }
};

TEST_F(PainterTest, ClipsAndNestedMasksHideWhatLiesOutside)
{
    PaintMesh all, left, lower;
    Fill(all, {0, 0, 160, 120}, {1, 0, 0});
    Fill(left, {0, 0, 80, 120}, Colour::White);
    Fill(lower, {0, 0, 160, 60}, Colour::White);

    Painter::Draw(all, {});
    Painter::Draw(left, {.mask = Painter::Mask::Raise});
    Painter::Draw(all, {.tint = {0, 0, 0}, .maskDepth = 1});
    // Lies inside the first mask, so just the lower left quarter is raised to 2.
    Painter::Draw(lower, {.maskDepth = 1, .mask = Painter::Mask::Raise});
    // What was drawn before keeps its red; the new contents count from the next draw on.
    Fill(all, {0, 0, 160, 120}, {0, 1, 0});
    Painter::Draw(all, {.maskDepth = 2});
    // Undone from the inside out, as Lower looks for a depth one above its own.
    Painter::Draw(lower, {.maskDepth = 1, .mask = Painter::Mask::Lower});
    Painter::Draw(left, {.mask = Painter::Mask::Lower});
    Fill(all, {0, 0, 160, 120}, {0, 0, 1});
    Painter::Draw(all, {.clip = Rect{100, 10, 20, 20}});

    const Image image = Picture::Capture();
    EXPECT_EQ(At(image, 40, 30), Green);
    EXPECT_EQ(At(image, 40, 90), (std::array<int, 3>{0, 0, 0}));
    EXPECT_EQ(At(image, 140, 30), Red);
    EXPECT_EQ(At(image, 110, 20), Blue);
    EXPECT_EQ(At(image, 110, 35), Red);
}

TEST_F(PainterTest, TexturesStandUpright)
{
    Image picture(1, 2);
    // Row 0 is the top one, so red must end up above green.
    picture.At(0, 0)[0] = picture.At(0, 1)[1] = 255;
    picture.At(0, 0)[3] = picture.At(0, 1)[3] = 255;
    ContentFiles::Define("Pictures/Flag.png", picture.EncodePng());
    Texture& flag = Assets::Get<Texture>("Pictures/Flag.png");
    flag.SetSmooth(false);

    PaintMesh all;
    Fill(all, {0, 0, 160, 120}, Colour::White);
    Painter::Draw(all, {.texture = &flag});
    const Image image = Picture::Capture();
    EXPECT_EQ(At(image, 80, 100), Red);
    EXPECT_EQ(At(image, 80, 20), Green);
}

TEST_F(PainterTest, BrokenPicturesAndShadersAreNamedAndSeen)
{
    // 50 bytes hold the signature and the header, 33 together, but not the pixels in full: the
    // size can be read, the picture cannot.
    ContentFiles::Define("Pictures/Cut.png", Image(4, 4).EncodePng().substr(0, 50));
    ContentFiles::Define("Shaders/Wrong.glsl", "#vertex\nvoid main() { nonsense; }\n#fragment\nvoid main() {}");
    ContentFiles::Define("Pictures/Text.png", "no picture");

    PaintMesh all;
    Fill(all, {0, 0, 160, 120}, Colour::White);
    for (const std::string name : {"Pictures/Cut.png", "Pictures/Text.png"})
    {
        Painter::Draw(all, {.texture = &Assets::Get<Texture>(name)});
        ExpectError(name);
        EXPECT_EQ(At(Picture::Capture(), 10, 115), Magenta) << name;
    }
    Shader::Get("Wrong").Program();
    ExpectError("Shaders/Wrong.glsl");
}
