/*
 * Keeps triangles in OpenGL buffers and draws parts of them blended over what is already there.
 * Data is uploaded when it is set; a draw then hands values to the shader, sets clip and mask,
 * issues the triangles and switches clip and mask off again. Nested masks are counted in the
 * stencil buffer, so they rely on draws coming in the right order. The projection is shared by all
 * draws until it is set anew.
 */
#include "Engine/Picture/Painter.h"

#include "Engine/Picture/GraphicsObjects.h"
#include "Engine/Picture/Shader.h"
#include "Engine/Picture/Texture.h"
#include "Engine/Window/Screen.h"
#include "Engine/Window/Window.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstddef>
#include <utility>

PaintColour::PaintColour(const Colour& colour)
{
    // Clamped first, since a float beyond the range of a byte has no defined conversion. The half
    // rounds: 0.5 gives 127.5 + 0.5, cut to 128.
    const auto byte = [](float value) { return static_cast<uint8_t>(Clamp01(value) * 255.0f + 0.5f); };
    r = byte(colour.r);
    g = byte(colour.g);
    b = byte(colour.b);
    a = byte(colour.a);
}

PaintMesh::PaintMesh(PaintMesh&& other) noexcept
{
    *this = std::move(other);
}

PaintMesh& PaintMesh::operator=(PaintMesh&& other) noexcept
{
    // Swapping hands the old buffers to other, whose destructor then deletes them.
    std::swap(layout, other.layout);
    std::swap(vertexBuffer, other.vertexBuffer);
    std::swap(indexBuffer, other.indexBuffer);
    std::swap(indexCount, other.indexCount);
    return *this;
}

PaintMesh::~PaintMesh()
{
    // The buffers belong to the window's context, so nothing may be deleted once that is closed.
    if (!layout || !Window::IsOpen())
        return;
    glDeleteVertexArrays(1, &layout);
    glDeleteBuffers(1, &vertexBuffer);
    glDeleteBuffers(1, &indexBuffer);
}

void PaintMesh::Create()
{
    ++GraphicsObjects::madeCount;
    glGenVertexArrays(1, &layout);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glBindVertexArray(layout);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    // The bound layout remembers this binding and the attributes below, so Draw needs to bind
    // nothing but the layout.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);

    const auto attribute = [](int location, int count, uint32_t type, bool isFraction, size_t offset)
    {
        glEnableVertexAttribArray(location);
        glVertexAttribPointer(location, count, type, isFraction, sizeof(PaintVertex),
                              reinterpret_cast<const void*>(offset));
    };
    attribute(0, 3, GL_FLOAT, false, offsetof(PaintVertex, position));
    attribute(2, 2, GL_FLOAT, false, offsetof(PaintVertex, uv));
    attribute(3, 4, GL_UNSIGNED_BYTE, true, offsetof(PaintVertex, colour));
}

void PaintMesh::Set(std::span<const PaintVertex> vertices, std::span<const uint32_t> indexes)
{
    indexCount = static_cast<int>(indexes.size());
    if (!Window::IsOpen())
        return;
    if (!layout)
        Create();
    // Has to come first: the indexes go to the buffer of whichever layout is bound.
    glBindVertexArray(layout);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, vertices.size_bytes(), vertices.data(), GL_DYNAMIC_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indexes.size_bytes(), indexes.data(), GL_DYNAMIC_DRAW);
}

Matrix4 Painter::ScreenProjection()
{
    return Matrix4::Orthographic(0.0f, static_cast<float>(Screen::Width()), 0.0f, static_cast<float>(Screen::Height()),
                                 -1000.0f, 1000.0f);
}

namespace
{
void SetClip(const std::optional<Rect>& clip)
{
    if (!clip)
        return glDisable(GL_SCISSOR_TEST);
    glEnable(GL_SCISSOR_TEST);
    // The edges are rounded, not the width, so that neighbours meet: 10.4 to 20.7 becomes 10 to
    // 21, where the next one starts.
    const int left = RoundToInt(clip->x), bottom = RoundToInt(clip->y);
    glScissor(left, bottom, std::max(0, RoundToInt(clip->Right()) - left),
              std::max(0, RoundToInt(clip->Top()) - bottom));
}

void SetMask(int depth, Painter::Mask mask)
{
    const bool isShape = mask != Painter::Mask::None;
    glColorMask(!isShape, !isShape, !isShape, !isShape);
    if (depth == 0 && !isShape)
        return glDisable(GL_STENCIL_TEST);
    glEnable(GL_STENCIL_TEST);
    // Raise turns depth into depth + 1 and Lower turns it back, just where the surrounding masks
    // let it: a mask within a mask counts 1 up to 2, then 2 down to 1.
    const int expected = mask == Painter::Mask::Lower ? depth + 1 : depth;
    glStencilFunc(GL_EQUAL, expected, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP,
                mask == Painter::Mask::Raise   ? GL_INCR
                : mask == Painter::Mask::Lower ? GL_DECR
                                               : GL_KEEP);
}
}

void Painter::Draw(const PaintMesh& mesh, const Style& style, int firstIndex, int indexCount)
{
    static const int transform = ShaderValues::IdOf("_Transform"), tint = ShaderValues::IdOf("_Tint"),
                     texture = ShaderValues::IdOf("_MainTex"), cutoff = ShaderValues::IdOf("_Cutoff");
    // The default count shrinks to what is left after firstIndex; a start beyond the end leaves
    // nothing to draw.
    indexCount = std::min(indexCount, mesh.indexCount - firstIndex);
    if (!Window::IsOpen() || indexCount <= 0)
        return;

    static ShaderValues values;
    values.SetMatrix(transform, projection * style.transform);
    values.SetColour(tint, style.tint);
    values.SetTexture(texture, style.texture);
    values.SetFloat(cutoff, style.mask == Mask::None ? 0.0f : 0.5f);
    Shader::Get("Paint").Program().Use({&values});

    glEnable(GL_BLEND);
    // Alpha takes the factor 1 so that coverage adds up: 0.5 over an empty target leaves 0.5, not
    // 0.25.
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_CULL_FACE);
    glDepthMask(false);
    SetClip(style.clip);
    SetMask(style.maskDepth, style.mask);
    glBindVertexArray(mesh.layout);
    glDrawElements(GL_TRIANGLES, indexCount, GL_UNSIGNED_INT, reinterpret_cast<const void*>(size_t(firstIndex) * 4));
    // Clearing heeds the clip and the write masks too, so one left on would spoil the next clear.
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
    glColorMask(true, true, true, true);
    glDepthMask(true);
}
