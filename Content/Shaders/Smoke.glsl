// Flat pictures of smoke and dust, in the light of the day.
#include "Air.glsl"
object vec4 _Color = 1 1 1 1;
object float _FreezeAmount; // people give it to all that they hold; known here, their smoke is drawn in one call
uniform mat4 _ViewProjection;
uniform sampler2D _MainTex;
uniform float _ThinFrom; // metres before the eye
passed vec2 uv;
passed vec3 position;

#vertex
void main()
{
    uv = vertexUv;
    position = WorldPosition();
    gl_Position = _ViewProjection * vec4(position, 1.0);
}

#fragment
out vec4 colour;
void main()
{
    vec4 puff = texture(_MainTex, uv) * _Color;
    vec3 light = _AmbientColour + _LightColour * 0.45;
    colour = vec4(ToScreen(ThroughAir(ToLinear(puff.rgb) * light, position)), puff.a * ThinnedBeforeEye(position, _ThinFrom));
}
