#pragma once

#include "Engine/Maths/Vector.h"
#include "Engine/Objects/Component.h"

class Texture;

// How the ground of a scene is lit from nearby, as a picture from above: the light of lamps in its colours, and in its
// alpha how much of the sky the ground sees between the houses. All that stands there takes part of it.
class GroundLight final : public Component
{
public:
    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    Texture* texture = nullptr;
    Vector2 corner;      // x and z of the lower left corner in the world
    float size = 100.0f; // metres of a side
};
