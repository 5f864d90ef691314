// Flat pictures in the world: signs, marks, shadows on the ground, particles. They bring their own light.
object vec4 _Color = 1 1 1 1;
object vec4 _UvRect = 0 0 1 1;
uniform mat4 _ViewProjection;
uniform sampler2D _MainTex;
passed vec2 uv;

#vertex
void main()
{
    uv = _UvRect.xy + vertexUv * _UvRect.zw;
    gl_Position = _ViewProjection * vec4(WorldPosition(), 1.0);
}

#fragment
out vec4 colour;
void main()
{
    colour = texture(_MainTex, uv) * _Color;
}
