// Flat things: the interface, text, lines.
uniform mat4 _Transform;
uniform vec4 _Tint;
uniform sampler2D _MainTex;
uniform float _Cutoff;
passed vec2 uv;
passed vec4 tint;

#vertex
void main()
{
    uv = vertexUv;
    tint = vertexColour * _Tint;
    gl_Position = _Transform * vec4(vertexPosition, 1.0);
}

#fragment
out vec4 colour;
void main()
{
    colour = texture(_MainTex, uv) * tint;
    if (colour.a < _Cutoff)
        discard;
}
