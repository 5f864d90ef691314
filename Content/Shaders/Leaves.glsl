// Leaves move in the wind, and so do their shadows.
#include "Time.glsl"

vec3 Swayed(vec3 position)
{
    if (abs(vertexColour.a * 255.0 - 40.0) > 14.0)
        return position;
    position.xz += 0.05 * sin(_PartOfHour * Round * vec2(745.0, 974.0) + position.xz * 0.6 + position.y) * clamp(position.y * 0.3, 0.0, 1.0);
    return position;
}
