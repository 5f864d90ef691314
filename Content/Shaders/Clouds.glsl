// Where clouds are, on a plane high above. They drift.
#include "Time.glsl"
uniform vec4 _Clouds; // opacity, coverage, brightness

float CloudShape(sampler2D noise, vec2 place)
{
    return texture(noise, place + _PartOfHour * vec2(4.0, 2.0)).r * 0.65 +
           texture(noise, place * 2.7 + 0.3 + _PartOfHour * vec2(12.0, 5.0)).r * 0.25 +
           texture(noise, place * 7.1 + _PartOfHour * vec2(31.0, 13.0)).r * 0.10;
}

// The shape from which on there is cloud.
float CloudEdge() { return mix(0.72, 0.25, _Clouds.y); }
