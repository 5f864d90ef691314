// Open water. The red of a vertex tells how shallow it is: 0 deep, 1 at the shore.
#include "Light.glsl"
#include "CausticLines.glsl"
uniform mat4 _ViewProjection;
uniform sampler2D _Noise;
uniform float _Time;
passed vec3 position;
passed float shallow;

#vertex
void main()
{
    position = WorldPosition();
    shallow = vertexColour.r;
    gl_Position = _ViewProjection * vec4(position, 1.0);
}

#fragment
out vec4 colour;

vec3 Waves(vec2 place, float distance)
{
    // Long waves run towards the shore, small ones cross them.
    vec2 slope = 0.5 * (texture(_Noise, place * vec2(0.030, 0.011) - _Time * vec2(0.012, 0.001)).rg - 0.5) +
                 0.8 * (texture(_Noise, place * vec2(0.11, 0.06) - _Time * vec2(0.021, 0.017)).gr - 0.5) +
                 0.9 * (texture(_Noise, place * 0.27 + _Time * vec2(-0.03, 0.041)).gb - 0.5);
    float calm = 1.0 / (1.0 + distance * 0.014);
    return normalize(vec3(slope.x * 0.22 * calm, 1.0, slope.y * 0.22 * calm));
}

void main()
{
    vec3 way = _CameraPosition - position;
    float distance = length(way);
    vec3 toEye = way / distance;
    vec3 n = Waves(position.xz, distance);

    vec3 deep = vec3(0.010, 0.105, 0.190), bright = vec3(0.060, 0.420, 0.440), sand = vec3(0.46, 0.60, 0.48);
    vec3 body = mix(deep, bright, smoothstep(0.0, 0.75, shallow));
    body = mix(body, sand, smoothstep(0.72, 1.0, shallow) * 0.8);
    float sun = SunLight(position, vec3(0.0, 1.0, 0.0));
#if LEVEL >= 800
    // The sun's lines on the sand below.
    if (distance < 120.0)
        body *= 1.0 + 0.6 * sun * CausticLines(_Noise, position.xz + n.xz * 2.0, _Time) * smoothstep(0.35, 0.8, shallow) *
                          (1.0 - smoothstep(40.0, 120.0, distance));
#endif
    vec3 light = _LightColour * max(_LightDirection.y, 0.0) * mix(0.35, 1.0, sun) + _AmbientColour;
    vec3 result = body * light;

    vec3 mirrored = reflect(-toEye, n);
    mirrored.y = abs(mirrored.y);
    float edge = 0.03 + 0.97 * pow(1.0 - max(dot(n, toEye), 0.0), 5.0);
    result = mix(result, SkyColour(mirrored), clamp(edge, 0.0, 0.8));
    result += _LightColour * pow(max(dot(mirrored, _LightDirection), 0.0), 220.0) * 3.0 * sun;

    // Foam runs up the beach and back.
    float line = shallow + 0.02 * sin(_Time * 0.7 + position.z * 0.05) - 0.01;
    float spots = texture(_Noise, position.xz * 0.09 + _Time * 0.01).r;
    float foam = smoothstep(0.965, 1.0, line + spots * 0.04) * smoothstep(0.25, 0.5, spots);
    result = mix(result, light * 0.85, foam * 0.85);
    colour = vec4(ToScreen(ThroughAir(result, position)), 1.0);
}
