#pragma once

// What it costs anybody to fall onto something, or against it, at a speed in metres a second.
constexpr float FallDamage(float speed)
{
    return 2.0f * speed;
}
