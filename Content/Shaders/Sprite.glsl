// Flat pictures in the world: signs, marks, shadows on the ground, particles. They bring their own light.
#include "Flat.glsl"
object vec4 _Color = 1 1 1 1;
object vec4 _UvRect = 0 0 1 1;
uniform sampler2D _MainTex;
passed vec2 uv;
passed float fade;

#vertex
void main()
{
    uv = _UvRect.xy + vertexUv * _UvRect.zw;
    vec3 position = WorldPosition();
    fade = Fade(position);
    gl_Position = _ViewProjection * vec4(position, 1.0);
}

#fragment
out vec4 colour;
void main()
{
    colour = texture(_MainTex, uv) * _Color * vec4(1.0, 1.0, 1.0, fade);
}
