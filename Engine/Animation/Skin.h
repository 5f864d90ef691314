#pragma once

#include "Engine/Maths/Matrix4.h"

#include <array>
#include <cstdint>
#include <string>
#include <vector>

// How a mesh hangs on bones. A vertex is drawn at the sum of weight * bone's world matrix * bind pose * vertex.
struct Skin
{
    struct Bone
    {
        std::string object; // name of the scene object
        Matrix4 bindPose;   // from the mesh's space to the bone's, as the mesh was made
    };

    struct Influence
    {
        std::array<uint8_t, 4> bones{}; // indexes in `bones`
        std::array<float, 4> weights{}; // their sum is 1
    };

    std::vector<Bone> bones;
    std::vector<Influence> influences; // one a vertex
};
