#include "Engine/Picture/MeshShape.h"

#include "Engine/Picture/MeshSolid.h"

void MeshShape::Describe(Fields& fields)
{
    fields("kind", kind)("size", size)("at", at)("turn", turn)("colour", colour)("surface", surface)("picture", picture);
    fields("bevel", bevel)("taper", taper)("sides", sides)("points", points)("rings", rings);
    fields("corners", corners)("faces", faces)("crease", crease);
    fields("topColour", topColour)("xs", xs)("zs", zs)("heights", heights)("palette", palette)("colours", colours);
    fields("repeat", repeat)("step", step)("part", part)("bone", bone);
}

void MeshShape::Ring::Describe(Fields& fields)
{
    fields("at", at)("size", size)("bone", bone)("otherBone", otherBone);
}

void MeshShape::Build(std::vector<MeshVertex>& vertices, std::vector<uint32_t>& triangles) const
{
    for (int x = 0; x < RoundToInt(repeat.x); ++x)
        for (int y = 0; y < RoundToInt(repeat.y); ++y)
            for (int z = 0; z < RoundToInt(repeat.z); ++z)
            {
                const Vector3 offset{step.x * static_cast<float>(x), step.y * static_cast<float>(y),
                                     step.z * static_cast<float>(z)};
                MeshSolid(*this, at + turn * offset, vertices, triangles).Build();
            }
}
