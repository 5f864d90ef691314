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

    // Whether it shows itself though it belongs to a batch, so that it can look otherwise for a while.
    void SetAlone(bool alone);

    Bounds WorldBounds() const override;
    void Collect(DrawList& list) const override;

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    friend class StaticBatch;

    void JoinBatch(StaticBatch& newBatch);
    bool IsShownByBatch() const { return !isAlone && IsActiveAndEnabled(); }

    Mesh* mesh = nullptr;
    Ref<StaticBatch> batch; // draws it in its place
    bool isAlone = false;
};
