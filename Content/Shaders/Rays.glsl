// Adds rays of light to the picture.
#include "FullScreen.glsl"
uniform sampler2D _SkyMask;
uniform vec4 _LightColor;

#fragment
out vec4 colour;
void main()
{
    colour = vec4(_LightColor.rgb * texture(_SkyMask, uv).r, 1.0);
}
