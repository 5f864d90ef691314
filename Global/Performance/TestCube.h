#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"

#include <optional>

// Something that moves, to keep the benchmark busy.
class TestCube final : public Component
{
public:
    void Frame() override;

private:
    std::optional<Vector3> startPosition;
};
