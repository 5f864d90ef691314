#pragma once

#include "Engine/Objects/Component.h"

// Stands on the root of a jointed figure whose bones carry bodies, colliders and joints. While an animator plays on the
// figure, the bones carry the bodies along; as soon as it is switched off, the bodies carry the bones. The pose is that
// of the bones' objects either way.
class Ragdoll final : public Component
{
public:
    bool IsSimulated() const { return isSimulated; }

    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    friend class PhysicsWorld;

    // Before each physics step, so that pushes count that were given together with the end of the animation.
    void FollowAnimator();
    void SetSimulated(bool simulated);

    bool isSimulated = true;
};
