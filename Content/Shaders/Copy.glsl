#include "FullScreen.glsl"
uniform sampler2D _Source;

#fragment
out vec4 colour;
void main()
{
    colour = texture(_Source, uv);
}
