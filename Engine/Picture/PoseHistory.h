#pragma once

#include "Engine/Maths/Vector.h"

#include <cstdint>
#include <span>
#include <unordered_map>
#include <vector>

// Where things were in the last picture of a camera.
class PoseHistory
{
public:
    // Forgets what the last picture didn't show.
    void BeginPicture();

    // Keeps the rows of a renderer's matrices and puts those of the last picture in their place. What wasn't seen there
    // counts as at rest.
    void Exchange(const void* renderer, std::span<Vector4> rows);

private:
    struct Entry
    {
        std::vector<Vector4> rows;
        int64_t picture = 0;
    };

    std::unordered_map<const void*, Entry> entries;
    int64_t picture = 0;
};
