#pragma once

#include "Engine/Objects/Component.h"

// Marks a thing that may go away, such as a bin. The ground below it counts as free; agents walk around it while it is
// enabled.
class NavObstacle final : public Component
{
public:
    float Radius() const { return radius; }

    static const std::vector<NavObstacle*>& Standing() { return standing; }

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    float radius = 0.5f;

    static inline std::vector<NavObstacle*> standing;
};
