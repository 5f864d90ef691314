#include "Air.glsl"
uniform sampler2DShadow _ShadowMap;
uniform mat4 _ShadowNear;
uniform mat4 _ShadowFar;
uniform vec4 _ShadowReach; // far and near reach, size of a pixel

float ShadowAt(mat4 matrix, float map, vec3 position, float spread)
{
    vec3 place = (matrix * vec4(position, 1.0)).xyz * 0.5 + 0.5;
    if (any(lessThan(place.xy, vec2(0.002))) || any(greaterThan(place.xy, vec2(0.998))))
        return 1.0;
    vec2 pixel = vec2(0.5, 1.0) * _ShadowReach.z * spread;
    vec3 at = vec3(place.x * 0.5 + map, place.y, place.z);
#if LEVEL >= 800
    float lit = 0.0;
    lit += texture(_ShadowMap, at + vec3(-1.0, -0.4, 0.0) * pixel.xyx * vec3(1.0, 1.0, 0.0));
    lit += texture(_ShadowMap, at + vec3(0.4, -1.0, 0.0) * pixel.xyx * vec3(1.0, 1.0, 0.0));
    lit += texture(_ShadowMap, at + vec3(1.0, 0.4, 0.0) * pixel.xyx * vec3(1.0, 1.0, 0.0));
    lit += texture(_ShadowMap, at + vec3(-0.4, 1.0, 0.0) * pixel.xyx * vec3(1.0, 1.0, 0.0));
    return lit * 0.25;
#else
    return texture(_ShadowMap, at);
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
        lit = ShadowAt(_ShadowNear, 0.0, position + normal * 0.04, 1.5);
    if (distance > _ShadowReach.y * 0.8)
        lit = mix(lit, ShadowAt(_ShadowFar, 0.5, position + normal * 0.25, 1.2), smoothstep(0.8, 1.0, distance / _ShadowReach.y));
    return mix(lit, 1.0, smoothstep(1.3, 1.7, distance / _ShadowReach.x));
}
