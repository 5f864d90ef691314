// Under water: the colour of the sea before what is far, and lines of light on what is near.
#include "Air.glsl"
#include "Seen.glsl"
uniform mat4 _ViewProjection;
uniform mat4 _MainLightDir;
uniform float _WaterLevel;
uniform sampler2D _Noise;

#vertex
void main()
{
    gl_Position = _ViewProjection * vec4(WorldPosition(), 1.0);
}

#fragment
#include "CausticLines.glsl"
out vec4 colour;
void main()
{
    vec2 uv = gl_FragCoord.xy / vec2(textureSize(_Depth, 0));
    vec3 position = SeenPosition(uv);
    float depth = _WaterLevel - position.y;
    bool isFar = texture(_Depth, uv).r > OwnDepths;
    // Close above the water one sees below it only where its surface is too near to be drawn.
    if (_CameraPosition.y > _WaterLevel && (depth < 0.05 || isFar))
        discard;
    vec3 light = _LightColour * max(_LightDirection.y, 0.0);
    // What is seen through the surface is as far away as that.
    vec3 way = position - _CameraPosition;
    float through = depth < 0.0 ? (_WaterLevel - _CameraPosition.y) / max(way.y, 0.001) : 1.0;
    float clear = isFar ? 0.0 : exp(-0.05 * length(way) * min(through, 1.0));
    float lines = 0.0;
    if (depth > 0.0)
        lines = CausticLines(_Noise, (transpose(mat3(_MainLightDir)) * position).xy) * smoothstep(0.0, 0.4, depth);
    lines *= 0.55 * clear * min(light.g, 1.0);
    vec3 sea = vec3(0.02, 0.20, 0.26) * (light + _AmbientColour);
    float haze = 1.0 - 0.85 * clear;
    colour = vec4(ToScreen(mix(sea, vec3(0.9, 1.0, 0.9), lines / max(lines + haze, 0.01))), max(haze, lines));
}
