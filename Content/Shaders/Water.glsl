// Open water. The red of a vertex tells how shallow it is: 0 deep, 1 at the shore.
#include "Light.glsl"
#include "CausticLines.glsl"
#include "Waves.glsl"
uniform mat4 _ViewProjection;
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
