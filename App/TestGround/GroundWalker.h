#pragma once

#include "Engine/Navigation/PathRequest.h"
#include "Engine/Objects/Component.h"

#include <memory>
#include <vector>

class ModelHelper;
class StandingUp;

// A figure that walks from one place to the next, for ever, around what is in its way. At one of them it trips, falls,
// and goes on once it stands again.
class GroundWalker final : public Component
{
public:
    GroundWalker();
    ~GroundWalker() override;

    int FallCount() const { return fallCount; }
    bool IsLying() const { return standingUp != nullptr; }

    void Describe(Fields& fields) override;
    void Started() override;
    void PhysicsStep() override;
    void Frame() override;
    void LateFrame() override;

private:
    friend class StandingUp;

    void WalkTo(const Vector3& corner);
    void Fall();
    void StandAgain();

    // Puts another model in place of the present one, in the same pose.
    ModelHelper& ChangeModel(const char* name, const char* controller);

    std::vector<Vector3> goals;
    float speed = 1.6f; // metres a second
    int tripsAt = -1;   // the number of a goal

    size_t goal = 0;
    size_t corner = 0;
    PathRequest path;
    bool hasPath = false;
    std::unique_ptr<StandingUp> standingUp;
    int fallCount = 0;
};
