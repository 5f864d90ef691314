// The free sky around the sun or moon (pass 1), and the same drawn out away from it (pass 0).
#include "FullScreen.glsl"
uniform sampler2D _Source;
uniform sampler2D _Depth;
uniform vec4 _LightPosition; // in the viewport; w: how far around it the sky shines
uniform vec4 _BlurRadius4;

#fragment
out vec4 colour;
void main()
{
#if PASS == 1
    vec2 way = uv - _LightPosition.xy;
    way.x *= float(textureSize(_Depth, 0).x) / float(textureSize(_Depth, 0).y);
    float near = max(0.0, 1.0 - length(way) / _LightPosition.w);
    colour = vec4(step(1.0, texture(_Depth, uv).r) * near * near);
#else
    vec2 step = (_LightPosition.xy - uv) * _BlurRadius4.xy * 6.0;
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 6; ++i)
        sum += texture(_Source, uv + step * float(i));
    colour = sum / 6.0;
#endif
}
