/*
 * Reads shapes from data, makes simpler copies of them and starts their building. Coarse works on
 * a copy of the description, not on triangles: it lowers the number of sides, drops bevels, thins
 * out rings, joins corners or sets the repeat to zero. Build treats fine and coarse shapes alike
 * and lets a MeshSolid append each repeated copy to the caller's lists.
 */
#include "Engine/Picture/MeshShape.h"

#include "Engine/Picture/MeshSolid.h"

#include <algorithm>
#include <cmath>

namespace
{
// How many sides come so close to a circle.
int SidesOf(float radius, float difference)
{
    // The middle of a side lies radius * (1 - cos(Pi / n)) inside the circle, and this is solved
    // for n: radius 1 and difference 0.1 give 6.97, so 7 sides. Once the difference reaches the
    // radius the answer is 0, which Coarse raises to its own least number.
    return difference < radius ? static_cast<int>(std::ceil(Pi / std::acos(1.0f - difference / radius))) : 0;
}

// Leaves out rings that lie about where the skin runs without them.
void ThinOut(std::vector<MeshShape::Ring>& rings, float difference)
{
    const auto isBetween = [&](const MeshShape::Ring& ring, const MeshShape::Ring& from, const MeshShape::Ring& to)
    {
        const Vector3 way = to.at - from.at;
        const float t = Clamp01(Dot(ring.at - from.at, way) / std::max(way.SquaredLength(), 1e-6f));
        const Vector2 size = ring.size - Lerp(from.size, to.size, t);
        return Distance(ring.at, Lerp(from.at, to.at, t)) + 0.5f * size.Length() < difference;
    };
    // From each ring that stays, the next one to stay moves on as long as all the rings skipped
    // lie between the two. The first and the last ring are kept in any case.
    for (size_t last = 0; last + 2 < rings.size(); ++last)
    {
        size_t next = last + 1;
        while (next + 1 < rings.size() &&
               std::all_of(&rings[last + 1], &rings[next + 1],
                           [&](const MeshShape::Ring& ring) { return isBetween(ring, rings[last], rings[next + 1]); }))
            ++next;
        rings.erase(rings.begin() + static_cast<ptrdiff_t>(last) + 1, rings.begin() + static_cast<ptrdiff_t>(next));
    }
}

// Moves corners to the points of a grid, where neighbours meet. Skins that touch still do.
void JoinCorners(MeshShape& shape, float grid)
{
    std::vector<int> places;
    std::vector<Vector3> joined;
    for (const Vector3& corner : shape.corners)
    {
        const Vector3 point{std::round(corner.x / grid) * grid, std::round(corner.y / grid) * grid,
                            std::round(corner.z / grid) * grid};
        const auto found = std::find(joined.begin(), joined.end(), point);
        places.push_back(static_cast<int>(found - joined.begin()));
        if (found == joined.end())
            joined.push_back(point);
    }
    shape.corners = std::move(joined);
    for (std::vector<int>& face : shape.faces)
    {
        for (int& corner : face)
            corner = places[corner];
        // A face whose corners became 0, 0, 1, 0 shrinks to 0, 1, 0 here, then to 0, 1 where its
        // end meets its start, and is erased below.
        face.erase(std::unique(face.begin(), face.end()), face.end());
        while (face.size() > 1 && face.front() == face.back())
            face.pop_back();
    }
    std::erase_if(shape.faces, [](const std::vector<int>& face) { return face.size() < 3; });
}

float AreaOf(const MeshShape& shape)
{
    float area = 0.0f;
    for (const std::vector<int>& face : shape.faces)
    {
        // Summing before taking the length lets triangles of the fan cancel out where a flat face
        // has a bay.
        Vector3 sum;
        for (size_t i = 2; i < face.size(); ++i)
            sum += Cross(shape.corners[face[i - 1]] - shape.corners[face[0]],
                         shape.corners[face[i]] - shape.corners[face[0]]);
        area += 0.5f * sum.Length();
    }
    return area;
}

// As much as leaves most of the skin there: a ring of thin pieces would lose some of them.
MeshShape WithJoinedCorners(const MeshShape& shape, float difference)
{
    constexpr float most = 0.75f;
    MeshShape joined = shape;
    // Each try starts again from the whole shape with half the grid. A difference of 0.1 tries
    // 0.15, 0.075, 0.0375 and 0.01875; if none leaves enough area, the unchanged copy is returned.
    for (float grid = 1.5f * difference; grid > 0.01f; grid *= 0.5f, joined = shape)
    {
        JoinCorners(joined, grid);
        if (AreaOf(joined) > most * AreaOf(shape))
            break;
    }
    return joined;
}
}

void MeshShape::Describe(Fields& fields)
{
    fields("kind", kind)("size", size)("at", at)("turn", turn)("colour", colour)("surface", surface)("picture",
                                                                                                     picture);
    fields("bevel", bevel)("taper", taper)("sides", sides)("points", points)("rings", rings);
    fields("corners", corners)("faces", faces)("crease", crease);
    fields("topColour", topColour)("xs", xs)("zs", zs)("heights", heights)("palette", palette)("colours", colours);
    fields("repeat", repeat)("step", step)("part", part)("bone", bone);
}

void MeshShape::Ring::Describe(Fields& fields)
{
    fields("at", at)("size", size)("bone", bone)("otherBone", otherBone);
}

MeshShape MeshShape::Coarse(float difference) const
{
    MeshShape shape = *this;
    const bool isRound = kind == Kind::Cylinder || kind == Kind::Ball;
    const float width = std::max(size.x, size.z);
    const int fewest = difference < 0.3f ? 6 : 4;               // even small lamps look round
    const bool isAlone = repeat.x * repeat.y * repeat.z < 2.0f; // thin things in a row show together
    shape.narrowest = (isAlone ? 0.5f : 0.35f) * difference;
    // The measure compared is the middle one of the three, so a thin pole goes but a flat disc
    // stays. With a difference of 0.2, a lone pole 0.05 wide and 3 high has 0.05, which is below
    // 0.1. A repeat of zero makes Build append nothing.
    if (isRound && std::min(width, std::max(size.y, std::min(size.x, size.z))) < shape.narrowest)
        shape.repeat = Vector3::Zero;
    if (bevel < difference)
        shape.bevel = 0.0f;
    if (isRound)
        shape.sides = std::min(sides, std::max(fewest, SidesOf(0.5f * width, difference)));
    if (kind == Kind::Tube)
    {
        float widest = 0.0f;
        for (const Ring& ring : rings)
            widest = std::max({widest, ring.size.x, ring.size.y});
        shape.sides = std::min(sides, std::max(fewest, SidesOf(0.5f * widest, difference)));
        ThinOut(shape.rings, 0.5f * difference);
    }
    if (kind == Kind::Faces)
        return WithJoinedCorners(shape, difference);
    return shape;
}

void MeshShape::Build(std::vector<MeshVertex>& vertices, std::vector<uint32_t>& triangles) const
{
    for (int x = 0; x < RoundToInt(repeat.x); ++x)
        for (int y = 0; y < RoundToInt(repeat.y); ++y)
            for (int z = 0; z < RoundToInt(repeat.z); ++z)
            {
                const Vector3 offset{step.x * static_cast<float>(x), step.y * static_cast<float>(y),
                                     step.z * static_cast<float>(z)};
                // The offset is turned too, so a row of copies follows the shape's own axes.
                MeshSolid(*this, at + turn * offset, vertices, triangles).Build();
            }
}
