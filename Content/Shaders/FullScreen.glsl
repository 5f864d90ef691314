// One triangle over the whole picture, behind everything.
passed vec2 uv;

#vertex
void main()
{
    uv = vec2(float((gl_VertexID & 1) * 2), float(gl_VertexID & 2));
    gl_Position = vec4(uv * 2.0 - 1.0, 1.0, 1.0);
}
