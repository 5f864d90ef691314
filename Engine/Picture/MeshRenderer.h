#pragma once

#include "Engine/Picture/Mesh.h"
#include "Engine/Picture/Renderer.h"

class StaticBatch;

// Shows a mesh where its object is.
class MeshRenderer final : public Renderer
{
public:
    Mesh* SharedMesh() const { return mesh; }
    void SetSharedMesh(Mesh* newMesh) { mesh = newMesh; }

    Bounds WorldBounds() const override;
    void Collect(DrawList& list) const override;

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    friend class StaticBatch;

    void JoinBatch(StaticBatch& newBatch);

    Mesh* mesh = nullptr;
    Ref<StaticBatch> batch; // draws it in its place
};
