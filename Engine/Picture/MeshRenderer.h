#pragma once

#include "Engine/Picture/Mesh.h"
#include "Engine/Picture/Renderer.h"

// Shows a mesh where its object is.
class MeshRenderer : public Renderer
{
public:
    Mesh* SharedMesh() const { return mesh; }
    void SetSharedMesh(Mesh* newMesh) { mesh = newMesh; }

    Bounds WorldBounds() const override;
    void Collect(DrawList& list) const override;

    void Describe(Fields& fields) override;

private:
    friend class StaticBatch;

    Mesh* mesh = nullptr;
    bool isInBatch = false; // drawn by a StaticBatch
};
