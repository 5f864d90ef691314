/*
 * Turns one shape into vertices and triangles, appended to the caller's lists, so indexes count on
 * from what was there before. Build picks a method by the shape's kind. That method works in the
 * shape's own space and passes its points through Vertex, which turns and moves them and adds the
 * place in the picture and the colour. Triangles all go through Triangle, which looks at the
 * normals of their vertices to choose the side that is seen. So vertices must come first, with
 * normals that point outwards; Tube works out its final ones only at the end.
 */
#include "Engine/Picture/MeshSolid.h"

#include <algorithm>
#include <array>
#include <cmath>

MeshSolid::MeshSolid(const MeshShape& shape, const Vector3& at, std::vector<MeshVertex>& vertices,
                     std::vector<uint32_t>& triangles)
    : shape(shape), at(at), vertices(vertices), triangles(triangles)
{
    // Depends on the place alone, so building again gives the same number, while repeats of one
    // shape can differ. Vertex uses it as u for all of a solid with the surface Window.
    chance = Repeat(std::sin(Dot(at, {12.99f, 78.23f, 37.72f})) * 437.58f, 1.0f);
}

// Takes position and normal in the shape's own space and returns the index in the shared list.
// Nothing is joined with earlier vertices, so one point can be added several times with different
// normals.
uint32_t MeshSolid::Vertex(const Vector3& position, const Vector3& normal)
{
    // Pictures are laid on in metres, from the side that a face looks to most.
    const Vector3 size{std::abs(normal.x), std::abs(normal.y), std::abs(normal.z)};
    // Ties go to y first and then to z: a normal of (0.7, 0, 0.7) takes x and y.
    Vector2 uv = size.y >= size.x && size.y >= size.z ? Vector2{position.x, position.z}
                 : size.x > size.z                    ? Vector2{position.z, position.y}
                                                      : Vector2{position.x, position.y};
    // A picture spans the whole width and height of the shape. With picture (0.25, 0.5, 0.5, 0.25)
    // and size.x 2, the right edge at x = 1 gets u = 0.25 + (0.5 + 0.5) * 0.5 = 0.75.
    if (shape.surface == MeshSurface::Window)
        uv = {chance, position.y / shape.size.y};
    else if (shape.surface == MeshSurface::Picture || shape.kind == MeshShape::Kind::Panel)
        uv = {shape.picture.x + (position.x / shape.size.x + 0.5f) * shape.picture.z,
              shape.picture.y + position.y / shape.size.y * shape.picture.w};
    vertices.push_back({at + shape.turn * position, shape.turn * normal, uv, ColourAt(position.y / shape.size.y)});
    return static_cast<uint32_t>(vertices.size() - 1);
}

// The alpha of topColour only decides whether to blend. In the result alpha is overwritten with
// the surface, so it must be set after the blending.
PaintColour MeshSolid::ColourAt(float height) const
{
    PaintColour colour = shape.topColour.a > 0.0f ? Lerp(shape.colour, shape.topColour, height) : shape.colour;
    colour.a = static_cast<uint8_t>(shape.surface);
    return colour;
}

// Callers may name the corners in either order: if the face looks against the sum of the three
// normals, b and c are swapped. Triangles with next to no area are dropped, which lets callers
// collapse edges at tips and poles without special cases. Their vertices stay in the list.
void MeshSolid::Triangle(uint32_t a, uint32_t b, uint32_t c)
{
    const MeshVertex &first = vertices[a], &second = vertices[b], &third = vertices[c];
    const Vector3 face = Cross(second.position - first.position, third.position - first.position);
    if (face.SquaredLength() < 1e-14f)
        return;
    const bool isTurned = Dot(face, first.normal + second.normal + third.normal) < 0.0f;
    triangles.insert(triangles.end(), {a, isTurned ? c : b, isTurned ? b : c});
}

// The corners must follow each other around the rim, since the cut runs from a to c. If two
// neighbours coincide, one half is dropped and the other remains.
void MeshSolid::Quad(uint32_t a, uint32_t b, uint32_t c, uint32_t d)
{
    Triangle(a, b, c);
    Triangle(a, c, d);
}

void MeshSolid::Build()
{
    switch (shape.kind)
    {
    case MeshShape::Kind::Box:
        Box();
        break;
    case MeshShape::Kind::Cylinder:
        Cylinder();
        break;
    case MeshShape::Kind::Ball:
        Ball();
        break;
    case MeshShape::Kind::Panel:
        Panel();
        break;
    case MeshShape::Kind::Terrain:
        Terrain();
        break;
    case MeshShape::Kind::Outline:
        Outline();
        break;
    case MeshShape::Kind::Tube:
        Tube();
        break;
    case MeshShape::Kind::Faces:
        Faces();
        break;
    }
}

// Corners and faces are counted in bits: x, y, z. Each face has its own four vertices; slanted edges join those of two
// faces, so that light runs softly around them.
void MeshSolid::Box()
{
    const Vector3 half = shape.size * 0.5f;
    std::array<Vector3, 8> corners;
    for (int i = 0; i < 8; ++i)
    {
        const bool isUpper = i & 2;
        // Corner 6 has the bits for y and z, so it is the upper one at -x and +z. The second
        // number of the taper acts on z.
        corners[i] = {(i & 1 ? half.x : -half.x) * (isUpper ? shape.taper.x : 1.0f), isUpper ? shape.size.y : 0.0f,
                      (i & 4 ? half.z : -half.z) * (isUpper ? shape.taper.y : 1.0f)};
    }

    const bool isPointed = shape.taper.x <= 0.0f || shape.taper.y <= 0.0f;
    // A point or ridge has upper edges without length, which give no direction to move corners in,
    // so it gets no bevel. Otherwise 0.45 keeps opposite edges apart: an untapered box 0.2 thick
    // with bevel 0.1 gets 0.09, and 0.02 stays flat.
    const float bevel =
        isPointed ? 0.0f : std::min(shape.bevel, 0.45f * std::min({shape.size.x, shape.size.y, shape.size.z}));
    std::array<std::array<uint32_t, 8>, 6> vertexOf{}; // of a face at a corner
    for (int face = 0; face < 6; ++face)
    {
        // Even faces lie on the negative side of their axis, odd ones on the positive. Face 3 is
        // the upper one: axis 1, u = 4, v = 1 and first = 2, so its corners are 2, 6, 3 and 7.
        const int axis = face / 2, u = 1 << (axis + 1) % 3, v = 1 << (axis + 2) % 3;
        const auto [narrow, wide] = std::minmax({shape.size[(axis + 1) % 3], shape.size[(axis + 2) % 3]});
        if (narrow < shape.narrowest || wide < 3.0f * shape.narrowest)
            continue;
        const int first = face % 2 ? 1 << axis : 0;
        const Vector3 &a = corners[first], &b = corners[first | u], &c = corners[first | v],
                      &d = corners[first | u | v];
        // The diagonals still give a direction when a taper of zero makes two corners of a side
        // meet, as at the end of a gable roof. An edge could have no length there.
        Vector3 normal = Cross(d - a, c - b).Normalised();
        if (normal[axis] * (face % 2 ? 1.0f : -1.0f) < 0.0f)
            normal = -normal;
        for (const int corner : {first, first | u, first | v, first | u | v})
        {
            const Vector3 inward = (corners[corner ^ u] - corners[corner]).Normalised() +
                                   (corners[corner ^ v] - corners[corner]).Normalised();
            vertexOf[face][corner] = Vertex(corners[corner] + inward * bevel, normal);
        }
        Quad(vertexOf[face][first], vertexOf[face][first | u], vertexOf[face][first | u | v],
             vertexOf[face][first | v]);
    }
    if (bevel <= 0.0f)
        return;

    // Which of the two faces on an axis touches the corner: corner 5 has x and z set and lies on
    // faces 1, 2 and 5.
    const auto faceAt = [](int axis, int corner) { return axis * 2 + (corner >> axis & 1); };
    for (int corner = 0; corner < 8; ++corner)
    {
        Triangle(vertexOf[faceAt(0, corner)][corner], vertexOf[faceAt(1, corner)][corner],
                 vertexOf[faceAt(2, corner)][corner]);
        for (int axis = 0; axis < 3; ++axis)
        {
            const int other = corner | 1 << axis;
            // Each edge is met from both its ends, and only the end without the axis bit builds
            // it.
            if (other == corner)
                continue;
            const int one = faceAt((axis + 1) % 3, corner), two = faceAt((axis + 2) % 3, corner);
            Quad(vertexOf[one][corner], vertexOf[one][other], vertexOf[two][other], vertexOf[two][corner]);
        }
    }
}

// Fans out from the first point, so the ring must be convex. Its vertices are appended in a row
// and in the ring's order, on which Cylinder counts to find them again.
void MeshSolid::Cap(const std::vector<Vector3>& ring, const Vector3& normal)
{
    std::vector<uint32_t> corners;
    for (const Vector3& point : ring)
        corners.push_back(Vertex(point, normal));
    for (size_t i = 2; i < corners.size(); ++i)
        Triangle(corners[0], corners[i - 1], corners[i]);
}

void MeshSolid::Cylinder()
{
    const int sides = std::clamp(shape.sides, 3, 64);
    const float bevel = std::min(shape.bevel, 0.45f * std::min(shape.size.x, shape.size.y));
    const auto point = [&](int i, float height, float inset)
    {
        const float angle = 2.0f * Pi * static_cast<float>(i) / static_cast<float>(sides);
        const float t = height / shape.size.y;
        return Vector3{std::cos(angle) * std::max(0.0f, shape.size.x * 0.5f * Lerp(1.0f, shape.taper.x, t) - inset),
                       height,
                       std::sin(angle) * std::max(0.0f, shape.size.z * 0.5f * Lerp(1.0f, shape.taper.y, t) - inset)};
    };

    std::vector<Vector3> lower, upper;
    std::vector<uint32_t> around;
    // How much radius the side loses for each metre of height. A cone with size.x 2 and height 1
    // has 1, so its normals rise by 45 degrees.
    const float lean = shape.size.x * 0.5f * (1.0f - shape.taper.x) / shape.size.y;
    // The first column is added again at the end, so that each side finds its next column two
    // places further on. The caps have no such double and wrap around with a remainder instead.
    for (int i = 0; i <= sides; ++i)
    {
        const Vector3 out = point(i, 0.0f, 0.0f).Flat();
        const Vector3 normal = (out.Normalised() + Vector3{0.0f, lean, 0.0f}).Normalised();
        around.push_back(Vertex(point(i, bevel, 0.0f), normal));
        around.push_back(Vertex(point(i, shape.size.y - bevel, 0.0f), normal));
        if (i == sides)
            break;
        lower.push_back(point(i, 0.0f, bevel));
        upper.push_back(point(i, shape.size.y, bevel));
    }

    const auto firstLower = static_cast<uint32_t>(vertices.size());
    Cap(lower, -Vector3::Up);
    const auto firstUpper = static_cast<uint32_t>(vertices.size());
    Cap(upper, Vector3::Up);
    for (int i = 0; i < sides; ++i)
    {
        const uint32_t *here = &around[i * 2], *next = here + 2;
        Quad(here[0], next[0], next[1], here[1]);
        if (bevel <= 0.0f)
            continue;
        const uint32_t after = static_cast<uint32_t>((i + 1) % sides);
        // The slanted edge joins vertices of the wall with those of the cap, so the light blends
        // from one normal to the other.
        Quad(here[0], next[0], firstLower + after, firstLower + i);
        Quad(here[1], next[1], firstUpper + after, firstUpper + i);
    }
}

void MeshSolid::Ball()
{
    const int sides = std::clamp(shape.sides, 4, 64), rings = std::max(2, sides / 2);
    const Vector3 half = shape.size * 0.5f;
    const auto first = static_cast<uint32_t>(vertices.size());
    for (int ring = 0; ring <= rings; ++ring)
        for (int i = 0; i <= sides; ++i)
        {
            const float up = Pi * static_cast<float>(ring) / static_cast<float>(rings);
            const float around = 2.0f * Pi * static_cast<float>(i) / static_cast<float>(sides);
            const Vector3 out{std::sin(up) * std::cos(around), -std::cos(up), std::sin(up) * std::sin(around)};
            // Dividing by the half sizes, not multiplying, keeps the normal upright to the skin of
            // a flattened ball.
            const Vector3 normal = Vector3{out.x / half.x, out.y / half.y, out.z / half.z}.Normalised();
            Vertex({out.x * half.x, half.y + out.y * half.y, out.z * half.z}, normal);
        }
    // Each ring has one vertex more than sides, as its last one lies on its first. A ball of 16
    // sides has 9 rings of 17, which makes 153 vertices.
    const auto row = static_cast<uint32_t>(sides + 1);
    for (uint32_t ring = 0; ring < static_cast<uint32_t>(rings); ++ring)
        for (uint32_t i = 0; i < static_cast<uint32_t>(sides); ++i)
        {
            const uint32_t corner = first + ring * row + i;
            Quad(corner, corner + 1, corner + row + 1, corner + row);
        }
}

void MeshSolid::Panel()
{
    const float half = shape.size.x * 0.5f;
    const Vector3 normal = -Vector3::Forward;
    // C++ leaves open in which order arguments are evaluated, so the four vertices may be stored
    // in any order. Only the returned indexes tell which is which.
    Quad(Vertex({-half, 0, 0}, normal), Vertex({half, 0, 0}, normal), Vertex({half, shape.size.y, 0}, normal),
         Vertex({-half, shape.size.y, 0}, normal));
}

void MeshSolid::Terrain()
{
    const int columns = static_cast<int>(shape.xs.size()), rows = static_cast<int>(shape.zs.size());
    // Lists that don't fit together build nothing: 3 xs and 2 zs need exactly 6 heights and 6
    // colours.
    if (columns < 2 || rows < 2 || shape.heights.size() != size_t(columns * rows) ||
        shape.colours.size() != shape.heights.size())
        return;
    const auto point = [&](int column, int row)
    {
        // At the border the point itself stands in for the missing neighbour, so the slope is
        // taken from one side only.
        column = std::clamp(column, 0, columns - 1);
        row = std::clamp(row, 0, rows - 1);
        return Vector3{shape.xs[column], shape.heights[row * columns + column], shape.zs[row]};
    };
    const auto first = static_cast<uint32_t>(vertices.size());
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
        {
            const Vector3 normal =
                Cross(point(column, row + 1) - point(column, row - 1), point(column + 1, row) - point(column - 1, row));
            const uint32_t vertex = Vertex(point(column, row), normal.Normalised());
            const int colour = shape.colours[row * columns + column];
            // An index outside the palette leaves the shape's own colour, which Vertex has set.
            if (colour < 0 || colour >= static_cast<int>(shape.palette.size()))
                continue;
            vertices[vertex].colour = shape.palette[colour];
            vertices[vertex].colour.a = static_cast<uint8_t>(shape.surface);
        }
    for (int row = 0; row + 1 < rows; ++row)
        for (int column = 0; column + 1 < columns; ++column)
        {
            const uint32_t corner = first + static_cast<uint32_t>(row * columns + column);
            const auto above = corner + static_cast<uint32_t>(columns);
            Quad(corner, corner + 1, above + 1, above);
        }
}

// Cuts one ear after the other off the polygon, which may have bays but must not cross itself.
void MeshSolid::Outline()
{
    const std::vector<Vector2>& points = shape.points;
    const int count = static_cast<int>(points.size());
    if (count < 3)
        return;
    const auto side = [](Vector2 a, Vector2 b, Vector2 c)
    { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); };
    float area = 0.0f;
    for (int i = 0; i < count; ++i)
        area += side({}, points[i], points[(i + 1) % count]);
    // The sum is twice the signed area. Multiplying by its sign makes the tests below hold for
    // points in either order.
    const float turn = Sign(area);

    const float height = shape.size.y;
    std::vector<uint32_t> upper;
    for (const Vector2 point : points)
        upper.push_back(Vertex({point.x, height, point.y}, Vector3::Up));
    std::vector<int> left(count);
    for (int i = 0; i < count; ++i)
        left[i] = i;
    // Tries counts corners passed over since the last cut. After a full round without an ear the
    // loop gives up, so it ends even for a polygon that crosses itself.
    for (int tries = 0; left.size() > 2 && tries < static_cast<int>(left.size());)
    {
        const int a = left[0], b = left[1], c = left[2];
        const auto isInside = [&](int i)
        {
            return i != a && i != b && i != c && side(points[a], points[b], points[i]) * turn > 0.0f &&
                   side(points[b], points[c], points[i]) * turn > 0.0f &&
                   side(points[c], points[a], points[i]) * turn > 0.0f;
        };
        // An ear bends outwards and has none of the remaining points inside. For a square, 0, 1, 2
        // is cut first, which leaves 2, 3, 0 after the rotation, so two triangles come out.
        if (side(points[a], points[b], points[c]) * turn > 0.0f && std::none_of(left.begin(), left.end(), isInside))
        {
            Triangle(upper[a], upper[b], upper[c]);
            left.erase(left.begin() + 1);
            tries = 0;
        }
        else
            ++tries;
        std::rotate(left.begin(), left.begin() + 1, left.end());
    }

    if (height <= 0.0f)
        return;
    for (int i = 0; i < count; ++i)
    {
        const Vector2 from = points[i], to = points[(i + 1) % count];
        // At right angles to the edge and, through turn, away from the inside: with positive area,
        // an edge from (0, 0) to (2, 0) looks to -z.
        const Vector3 normal = Vector3{to.y - from.y, 0.0f, from.x - to.x}.Normalised() * turn;
        Quad(Vertex({from.x, 0.0f, from.y}, normal), Vertex({to.x, 0.0f, to.y}, normal),
             Vertex({to.x, height, to.y}, normal), Vertex({from.x, height, from.y}, normal));
    }
}

// A point closes each end; the vertices of the rings stand between the two.
void MeshSolid::Tube()
{
    if (shape.rings.empty())
        return;
    const size_t firstTriangle = triangles.size();
    const auto sides = static_cast<uint32_t>(std::clamp(shape.sides, 3, 64));
    const Vector3 way = shape.rings.back().at - shape.rings.front().at;
    // The normals given here and to the rings only tell Triangle where outside is.
    const uint32_t lower = Vertex(shape.rings.front().at, -way);
    for (const MeshShape::Ring& ring : shape.rings)
        for (uint32_t i = 0; i < sides; ++i)
        {
            const float angle = 2.0f * Pi * static_cast<float>(i) / static_cast<float>(sides);
            const Vector3 out{std::cos(angle), 0.0f, std::sin(angle)};
            Vertex(ring.at + Vector3{out.x * ring.size.x, 0.0f, out.z * ring.size.y} * 0.5f, out);
        }
    const uint32_t upper = Vertex(shape.rings.back().at, way);

    for (uint32_t i = 0; i < sides; ++i)
    {
        const uint32_t next = (i + 1) % sides;
        Triangle(lower, lower + 1 + i, lower + 1 + next);
        // With 2 rings of 8 sides, counted from lower, the rings are 1 to 8 and 9 to 16 and upper
        // is 17. The loop joins 1 with 9 and stops, as 9 + 8 is no longer below 17.
        for (uint32_t corner = lower + 1; corner + sides < upper; corner += sides)
            Quad(corner + i, corner + next, corner + sides + next, corner + sides + i);
        Triangle(upper, upper - sides + i, upper - sides + next);
    }
    // This must come last, since Triangle needs the rough normals that are replaced here.
    SmoothNormals(lower, firstTriangle);
}

// Adds up the faces around each vertex. The length of a cross product grows with the area, so
// large triangles count for more. Triangles from firstTriangle on may use only vertices from
// firstVertex on, because others aren't set to zero first. Positions are already turned, so the
// normals need no turning.
void MeshSolid::SmoothNormals(size_t firstVertex, size_t firstTriangle)
{
    for (size_t i = firstVertex; i < vertices.size(); ++i)
        vertices[i].normal = Vector3::Zero;
    for (size_t i = firstTriangle; i < triangles.size(); i += 3)
    {
        MeshVertex &a = vertices[triangles[i]], &b = vertices[triangles[i + 1]], &c = vertices[triangles[i + 2]];
        const Vector3 face = Cross(b.position - a.position, c.position - a.position);
        for (MeshVertex* vertex : {&a, &b, &c})
            vertex->normal += face;
    }
    for (size_t i = firstVertex; i < vertices.size(); ++i)
        vertices[i].normal = vertices[i].normal.Normalised();
}

void MeshSolid::Faces()
{
    const std::vector<Vector3>& corners = shape.corners;
    const auto isUsable = [&](const std::vector<int>& face)
    {
        return face.size() >= 3 &&
               std::ranges::all_of(face, [&](int corner)
                                   { return corner >= 0 && corner < static_cast<int>(corners.size()); });
    };

    std::vector<std::vector<Vector3>> normalsAt(corners.size()); // of the faces that meet in a corner
    std::vector<Vector3> normals;
    for (const std::vector<int>& face : shape.faces)
    {
        // One unusable face leaves out the whole shape; no vertices have been added yet.
        if (!isUsable(face))
            return;
        // Across both diagonals, so that a bent face gets its middle direction.
        const Vector3 first = corners[face[2]] - corners[face[0]];
        // For a triangle this gives the same direction as its two edges from the first corner. Of
        // a face with more than four corners, only the first four count.
        const Vector3 second = corners[face.size() > 3 ? face[3] : face[0]] - corners[face[1]];
        normals.push_back(Cross(first, second).Normalised());
        for (int corner : face)
            normalsAt[corner].push_back(normals.back());
    }

    // The default crease of 40 degrees gives about 0.77. Faces bent by 30 degrees have a dot
    // product of 0.87 and share their light; those at a right angle have 0 and keep a hard edge.
    const float smoothest = std::cos(shape.crease * DegreesToRadians);
    for (size_t i = 0; i < shape.faces.size(); ++i)
    {
        std::vector<uint32_t> built;
        for (int corner : shape.faces[i])
        {
            Vector3 normal;
            // Others are compared with this face alone, so two faces in the same corner can end up
            // with different normals there.
            for (const Vector3& other : normalsAt[corner])
                if (Dot(other, normals[i]) >= smoothest)
                    normal += other;
            built.push_back(Vertex(corners[corner], normal.Normalised()));
        }
        for (size_t corner = 2; corner < built.size(); ++corner)
            Triangle(built[0], built[corner - 1], built[corner]);
    }
}
