// Light in the air around a lamp, as a ball that is brightest in its middle. There is none by day.
#include "Air.glsl"
uniform mat4 _ViewProjection;
passed vec3 position;
passed vec3 normal;
passed vec3 tint;

#vertex
void main()
{
    position = WorldPosition();
    normal = WorldNormal();
    tint = vertexColour.rgb;
    gl_Position = _ViewProjection * vec4(position, 1.0);
#if LEVEL >= 700
    if (_Air.y <= 0.0)
#endif
        gl_Position = vec4(2.0, 2.0, 2.0, 1.0);
}

#fragment
out vec4 colour;
void main()
{
    vec3 toEye = normalize(_CameraPosition - position);
    float middle = max(dot(normalize(normal), toEye), 0.0);
    // More in wet and foggy air.
    float bright = (0.55 + 0.35 * max(_Air.z, _Air.w)) * _Air.y * Clearness(position);
    colour = vec4(tint * bright * middle * middle * middle, 1.0);
}
