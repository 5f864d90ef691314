#pragma once

#include "Engine/Picture/Mesh.h"
#include "Engine/Picture/MeshShape.h"

#include <vector>

// Builds the faces of one shape in its own space and appends them to a mesh.
class MeshSolid
{
public:
    MeshSolid(const MeshShape& shape, const Vector3& at, std::vector<MeshVertex>& vertices,
              std::vector<uint32_t>& triangles);

    // Of the kind that the shape names.
    void Build();

private:
    void Box();
    void Cylinder();
    void Ball();
    void Panel();
    void Outline();
    void Terrain();
    void Tube();
    void Faces();

    uint32_t Vertex(const Vector3& position, const Vector3& normal);
    PaintColour ColourAt(float height) const;

    // Turns the corners so that the triangle is seen from where its normals point.
    void Triangle(uint32_t a, uint32_t b, uint32_t c);
    void Quad(uint32_t a, uint32_t b, uint32_t c, uint32_t d);
    void Cap(const std::vector<Vector3>& ring, const Vector3& normal);
    void SmoothNormals(size_t firstVertex, size_t firstTriangle);

    const MeshShape& shape;
    Vector3 at;
    std::vector<MeshVertex>& vertices;
    std::vector<uint32_t>& triangles;
    float chance; // tells one window from the next
};
