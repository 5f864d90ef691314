// What shadow maps see: depth alone.
uniform mat4 _ViewProjection;

#vertex
void main()
{
    gl_Position = _ViewProjection * vec4(WorldPosition(), 1.0);
}

#fragment
void main() {}
