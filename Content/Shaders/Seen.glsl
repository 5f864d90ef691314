// What the picture shows at a place, for effects that are drawn over it.
uniform sampler2D _Depth;
uniform mat4 _ToWorld;

bool IsSky(vec2 uv) { return texture(_Depth, uv).r >= 1.0; }

// What lies behind it is far scenery, whose place isn't known.
const float OwnDepths = 0.999;

vec3 SeenPosition(vec2 uv)
{
    vec4 place = _ToWorld * vec4(vec3(uv, texture(_Depth, uv).r / OwnDepths) * 2.0 - 1.0, 1.0);
    return place.xyz / place.w;
}
