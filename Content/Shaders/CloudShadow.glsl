// Multiplies the picture with the shadows of the clouds above.
#include "FullScreen.glsl"
#include "Air.glsl"
#include "Clouds.glsl"
#include "Seen.glsl"
uniform sampler2D Sky_CloudTexture;
uniform float Sky_CloudShadowCutoff;
uniform float Sky_CloudShadowFade;
uniform float Sky_CloudShadowIntensity;

#fragment
out vec4 colour;
void main()
{
    if (texture(_Depth, uv).r > OwnDepths)
        discard;
    vec3 position = SeenPosition(uv);
    // Along the light up to the clouds, 250 metres above.
    vec2 place = position.xz + _LightDirection.xz / max(_LightDirection.y, 0.2) * (250.0 - position.y);
    float edge = CloudEdge() + Sky_CloudShadowCutoff;
    float shadow = smoothstep(edge, edge + Sky_CloudShadowFade, CloudShape(Sky_CloudTexture, place * (0.22 / 250.0) + _PartOfHour * 10.0));
    // Fog before a thing is in no shadow, and outshines it.
    float clear = Clearness(position);
    // Under a full cover all is in shadow already.
    shadow *= clear * clear * Sky_CloudShadowIntensity * _Clouds.x * (1.0 - _Clouds.y * _Clouds.y) * (1.0 - smoothstep(180.0, 420.0, distance(position, _CameraPosition)));
    colour = vec4(mix(vec3(1.0), vec3(0.30, 0.38, 0.52), shadow), 1.0);
}
