// What shadow maps see: depth alone.
uniform mat4 _ViewProjection;

#vertex
#include "Leaves.glsl"
void main()
{
    gl_Position = _ViewProjection * vec4(Swayed(WorldPosition()), 1.0);
}

#fragment
void main() {}
