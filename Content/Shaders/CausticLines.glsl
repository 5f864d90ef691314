#include "Time.glsl"

// Thin bright lines that meet and part, as the sun draws them through waves.
float CausticLines(sampler2D noise, vec2 place)
{
    float a = texture(noise, place * 0.16 + _PartOfHour * vec2(40.0, 25.0)).g;
    float b = texture(noise, place * 0.21 - _PartOfHour * vec2(32.0, 43.0) + 0.4).g;
    return pow(1.0 - min(1.0, abs(a - b) * 4.0), 7.0);
}
