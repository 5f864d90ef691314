// The normals of opaque things, or how far they have moved on the picture; see GeometryPicture.h.
uniform mat4 _ViewProjection;
uniform mat4 _ViewProjectionBefore;
uniform float _ShowsMotion;
passed vec3 normal;
passed vec4 now;
passed vec4 before;

#vertex
#include "Leaves.glsl"
void main()
{
    vec3 position = WorldPosition();
    int posesBefore = int(DataAt(objectStart + 3).y);
    vec3 positionBefore = posesBefore > 0 ? Posed(posesBefore, vec4(vertexPosition, 1.0)) : position;
    normal = WorldNormal();
    now = _ViewProjection * vec4(Swayed(position), 1.0);
    before = _ViewProjectionBefore * vec4(Swayed(positionBefore), 1.0);
    gl_Position = now;
}

#fragment
out vec4 colour;
void main()
{
    vec2 motion = before.w > 0.0 ? 0.5 * (now.xy / now.w - before.xy / before.w) : vec2(0.0);
    colour = vec4(_ShowsMotion > 0.0 ? vec3(motion, 0.0) : normalize(normal), 1.0);
}
