#pragma once

#include "Engine/Maths/Colour.h"
#include "Engine/Maths/Matrix4.h"
#include "Engine/Maths/Shapes.h"

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

class Texture;

// Red, green, blue, alpha.
struct PaintColour
{
    uint8_t r, g, b, a;

    PaintColour(const Colour& colour);
};

struct PaintVertex
{
    Vector3 position;
    Vector2 uv; // v goes up
    PaintColour colour;
};

// Coloured, textured triangles that stay on the graphics chip until they are changed.
class PaintMesh
{
public:
    PaintMesh() = default;
    PaintMesh(PaintMesh&& other) noexcept;
    PaintMesh& operator=(PaintMesh&& other) noexcept;
    ~PaintMesh();

    // Three indexes a triangle; either side may face the viewer.
    void Set(std::span<const PaintVertex> vertices, std::span<const uint32_t> indexes);

private:
    friend class Painter;

    void Create();

    uint32_t layout = 0;
    uint32_t vertexBuffer = 0;
    uint32_t indexBuffer = 0;
    int indexCount = 0;
};

// Draws flat things in the order in which they are told: canvases, text, lines. To be used while a picture is drawn:
// in Draw() of an EngineSystem that comes after Picture (onto the finished screen), or in a RenderPass.
//
//     mesh.Set(vertices, indexes);                         where something changed
//     Painter::Draw(mesh, {.texture = &font, .clip = Rect{0, 0, 200, 100}});
//
// Does nothing without a window.
class Painter
{
public:
    // A mask lets only what is inside it be seen. Draw its shape with Raise, then what it masks with a maskDepth one
    // higher, then the shape again with Lower. Masks may lie in masks. Pixels with less than half alpha don't count.
    enum class Mask
    {
        None,
        Raise,
        Lower
    };

    struct Style
    {
        Texture* texture = nullptr; // white when none
        Matrix4 transform;          // from the mesh to the screen's pixels, or to the world for a RenderPass
        Colour tint;                // multiplies all colours
        std::optional<Rect> clip;   // in pixels, (0, 0) is the lower left corner of the screen or target
        int maskDepth = 0;          // how many masks lie around it
        Mask mask = Mask::None;
    };

    // A part of the mesh, counted in indexes; all of it at first.
    static void Draw(const PaintMesh& mesh, const Style& style, int firstIndex = 0, int indexCount = INT32_MAX);

    // What positions mean: pixels of the screen, or the world before a camera.
    static void SetProjection(const Matrix4& toClipSpace) { projection = toClipSpace; }
    static Matrix4 ScreenProjection();

private:
    static inline Matrix4 projection;
};
