#pragma once

// Surfaces, textures and buffers on the graphics chip. Making one is slow and leaves holes in the memory, so frames
// that show the same things make none.
struct GraphicsObjects
{
    static inline int madeCount = 0; // since the start
};
