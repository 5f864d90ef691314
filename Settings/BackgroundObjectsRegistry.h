#pragma once

#include "Engine/Objects/Component.h"

#include <vector>

class MeshRenderer;

// The far scenery of a scene, such as hills at the horizon, which BackgroundObjectsFeature draws behind what the camera
// itself reaches.
class BackgroundObjectsRegistry final : public Component
{
public:
    static BackgroundObjectsRegistry* Instance() { return instance.Get(); }

    const std::vector<Ref<MeshRenderer>>& Renderers() const { return renderers; }

    // Each counts once.
    void Register(MeshRenderer* renderer);
    void Unregister(MeshRenderer* renderer);

    void Describe(Fields& fields) override;
    void Created() override;

private:
    static inline Ref<BackgroundObjectsRegistry> instance;

    std::vector<Ref<MeshRenderer>> renderers;
};
