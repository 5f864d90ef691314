#pragma once

#include "Engine/Maths/Colour.h"
#include "Engine/Objects/Component.h"

#include <vector>

// Light from one direction, forward of its object, such as the sun's. The latest active one lights the world and casts
// its shadows.
class Light final : public Component
{
public:
    // None in the dark.
    static Light* Current() { return active.empty() ? nullptr : active.back(); }

    float Intensity() const { return intensity; }
    void SetIntensity(float newIntensity) { intensity = newIntensity; }

    const Colour& GetColour() const { return colour; }
    void SetColour(const Colour& newColour) { colour = newColour; }

    void Describe(Fields& fields) override;
    void SwitchedOn() override { active.push_back(this); }
    void SwitchedOff() override { std::erase(active, this); }

private:
    static inline std::vector<Light*> active;

    float intensity = 1.0f;
    Colour colour;
};
