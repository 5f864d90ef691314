// Flat pictures in the world: signs, marks, shadows on the ground, particles. They bring their own light.
#include "Air.glsl"
object vec4 _Color = 1 1 1 1;
object vec4 _UvRect = 0 0 1 1;
uniform mat4 _ViewProjection;
uniform sampler2D _MainTex;
uniform float _FadesInAir; // 1 for what floats in the world, 0 for signs that must be seen from afar
uniform float _PalesByDay; // 1 for lamplight, which the sun outshines
uniform float _ThinFrom; // metres before the eye
passed vec2 uv;
passed vec3 position;
passed float clearness;

#vertex
void main()
{
    uv = _UvRect.xy + vertexUv * _UvRect.zw;
    position = WorldPosition();
    clearness = mix(1.0, Clearness(position), _FadesInAir) * mix(1.0, 0.12 + 0.88 * _Air.y, _PalesByDay);
    gl_Position = _ViewProjection * vec4(position, 1.0);
}

#fragment
out vec4 colour;
void main()
{
    colour = texture(_MainTex, uv) * _Color * vec4(1.0, 1.0, 1.0, clearness * ThinnedBeforeEye(position, _ThinFrom));
}
