#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Engine/Maths/Colour.h"
#include "Engine/Maths/Quaternion.h"

#include <vector>

struct MeshVertex;

// How a place on a mesh looks, kept in the alpha of its colour.
// Picture: a part of Content/City/Pictures.png, which also shines at night.
NAMED_ENUM(MeshSurface, Plain = 255, Picture = 238, Paint0 = 220, Grass = 205, Paint1 = 190, Glass = 160, Window = 130,
           Lamp = 100, Metal = 70, Leaf = 40, Tiles = 10)

// A simple solid, out of which meshes are put together in data files:
//
//     {"class": "Mesh", "shapes": [
//         {"size": [4, 3, 6], "colour": "#c8553d", "bevel": 0.1},
//         {"size": [1, 1.2, 0.1], "at": [-1, 1, -3], "surface": "Window", "repeat": [2, 1, 1], "step": [2, 0, 0]},
//         {"kind": "Cylinder", "size": [0.5, 2, 0.5], "at": [0, 3, 0], "sides": 8}]}
//
// All stand on their position: it is the middle of the lower side.
struct MeshShape
{
    // Panel: a rectangle without depth, seen from -z, that shows its picture once. Outline: the polygon `points`, seen
    // from above in either order, as high as size.y. Terrain: land with a height and a colour at each crossing of `xs`
    // and `zs`. Tube: a smooth skin around `rings`, from one end to the other, for limbs and other grown things. Faces:
    // flat pieces between `corners`, for bodies of cars.
    NAMED_MEMBER_ENUM(Kind, Box = 0, Cylinder = 1, Ball = 2, Panel = 3, Outline = 4, Terrain = 5, Tube = 6, Faces = 7)

    struct Ring
    {
        Vector3 at;
        Vector2 size; // along x and z
        std::string bone;
        std::string otherBone; // has as much hold on the ring as the first one

        void Describe(Fields& fields);
    };

    Kind kind = Kind::Box;
    Vector3 size = Vector3::One;
    Vector3 at;
    Quaternion turn;
    Colour colour;
    Colour topColour = Colour::Clear; // at the upper end, blended; the same as below when clear
    MeshSurface surface = MeshSurface::Plain;
    // The part that panels and the surface Picture show of theirs, as fractions: left and lower edge, width and height.
    Vector4 picture{0.0f, 0.0f, 1.0f, 1.0f};

    // Width of the slanted edges, in metres.
    float bevel = 0.0f;

    // Faces of a box that are less wide, or less than three times as long, are left out.
    float narrowest = 0.0f;

    // How wide the upper side is, compared with the lower: [0, 1] makes a gable roof of a box.
    Vector2 taper = Vector2::One;

    int sides = 16;
    std::vector<Vector2> points;
    std::vector<Ring> rings;

    // Each face names its corners by their indexes, clockwise as one sees it. Light runs softly over edges that are
    // bent less than the crease, in degrees.
    std::vector<Vector3> corners;
    std::vector<std::vector<int>> faces;
    float crease = 40.0f;

    // Of terrain, row by row for each z. Colours are indexes in `palette`.
    std::vector<float> xs;
    std::vector<float> zs;
    std::vector<float> heights;
    std::vector<Colour> palette;
    std::vector<int> colours;

    // Along x, y and z, so many metres apart.
    Vector3 repeat = Vector3::One;
    Vector3 step;

    int part = 0;

    // The name of the mesh's bone on which it hangs.
    std::string bone;

    void Describe(Fields& fields);

    // The same with as few triangles as show it to within so many metres. May show nothing at all.
    MeshShape Coarse(float difference) const;

    // Appends its vertices and its triangles.
    void Build(std::vector<MeshVertex>& vertices, std::vector<uint32_t>& triangles) const;
};
