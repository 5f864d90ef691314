// The ground plan below the marks of the map: plain colours, whatever the weather.
uniform mat4 _ViewProjection;
passed vec4 tint;

#vertex
void main()
{
    tint = vertexColour;
    gl_Position = _ViewProjection * vec4(WorldPosition(), 1.0);
}

#fragment
out vec4 colour;
void main()
{
    colour = vec4(tint.rgb, 1.0);
}
