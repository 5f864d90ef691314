// For flat things that bring their own light, such as sprites and lines.
#include "Air.glsl"
uniform mat4 _ViewProjection;

// Far ones fade in misty air. Cameras without perspective draw maps, which have no air.
float Fade(vec3 position)
{
    bool isMap = vec3(_ViewProjection[0].w, _ViewProjection[1].w, _ViewProjection[2].w) == vec3(0.0);
    return isMap ? 1.0 : Clearness(position);
}
