#pragma once

#include "Engine/Objects/Component.h"

#include <vector>

class Rigidbody;

// A jointed figure whose bones carry bodies, colliders and joints. Stands on the figure's root. Animated, the bones
// carry the bodies along; simulated, the bodies carry the bones. The pose is that of the bones' objects either way.
class Ragdoll final : public Component
{
public:
    bool IsSimulated() const { return simulated; }

    // Bodies that begin to be simulated go on with the speed that their bones had.
    void SetSimulated(bool isSimulated);

    void Describe(Fields& fields) override;

private:
    bool simulated = true;
};
