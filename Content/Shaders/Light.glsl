#include "Air.glsl"
uniform sampler2DShadow _ShadowMap;
uniform mat4 _ShadowNear;
uniform mat4 _ShadowFar;
uniform vec4 _ShadowReach; // far and near reach, size of a pixel
uniform sampler2D _GroundLight; // lamps from above in rgb, how much of the sky the ground sees in alpha
uniform vec4 _GroundLightArea;  // corner x and z, 1 / size; 0 where there is none

float ShadowAt(mat4 matrix, float map, vec3 position)
{
    vec3 place = (matrix * vec4(position, 1.0)).xyz * 0.5 + 0.5;
    if (any(lessThan(place.xy, vec2(0.002))) || any(greaterThan(place.xy, vec2(0.998))))
        return 1.0;
#if LEVEL >= 800
    // Counts the pixels around the place the less the farther off they are. Each of the four looks blends four of them.
    vec2 pixel = place.xy / _ShadowReach.z + 0.5, part = fract(pixel);
    vec2 before = 3.0 - 2.0 * part, after = 1.0 + 2.0 * part; // how much they count
    vec2 middle = pixel - part - 0.5, size = _ShadowReach.z * vec2(0.5, 1.0);
    vec2 low = (middle - 1.0 + (2.0 - part) / before) * size + vec2(map, 0.0);
    vec2 high = (middle + 1.0 + part / after) * size + vec2(map, 0.0);
    return (before.x * before.y * texture(_ShadowMap, vec3(low, place.z)) +
            after.x * before.y * texture(_ShadowMap, vec3(high.x, low.y, place.z)) +
            before.x * after.y * texture(_ShadowMap, vec3(low.x, high.y, place.z)) +
            after.x * after.y * texture(_ShadowMap, vec3(high, place.z))) / 16.0;
#else
    return texture(_ShadowMap, vec3(place.x * 0.5 + map, place.yz));
#endif
}

// 0 in full shadow, 1 in the sun.
float SunLight(vec3 position, vec3 normal)
{
    if (_ShadowReach.x <= 0.0)
        return 1.0;
    float distance = length(position - _CameraPosition);
    float lit = 1.0;
    if (distance < _ShadowReach.y)
        lit = ShadowAt(_ShadowNear, 0.0, position + normal * 0.04);
    if (distance > _ShadowReach.y * 0.8)
        lit = mix(lit, ShadowAt(_ShadowFar, 0.5, position + normal * 0.25), smoothstep(0.8, 1.0, distance / _ShadowReach.y));
    return mix(lit, 1.0, smoothstep(1.3, 1.7, distance / _ShadowReach.x));
}

vec4 GroundLight(vec2 place) { return texture(_GroundLight, (place - _GroundLightArea.xy) * _GroundLightArea.z); }

// Lamps, as they shine on the ground below.
vec3 LampLight(vec3 ground, vec3 position, vec3 normal)
{
    return ground * ground * _Air.y * exp(-max(position.y - 1.0, 0.0) * 0.22) * (0.75 + 0.25 * normal.y);
}
