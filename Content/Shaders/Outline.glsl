// A thing a little larger than it is, in one colour. The width is in thousandths of the picture's height.
uniform mat4 _ViewProjection;
uniform vec3 _CameraPosition;
uniform vec4 _OutlineColor;
uniform float _OutlineWidth;

#vertex
void main()
{
    vec3 position = WorldPosition();
    vec3 direction = dot(vertexExtra, vertexExtra) > 0.0 ? normalize(ToWorld(vec4(vertexExtra, 0.0))) : WorldNormal();
    position += direction * _OutlineWidth * 0.001 * distance(position, _CameraPosition);
    gl_Position = _ViewProjection * vec4(position, 1.0);
}

#fragment
out vec4 colour;
void main()
{
    colour = _OutlineColor;
}
