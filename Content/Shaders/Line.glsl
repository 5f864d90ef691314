// One piece of a line: a square stretched from _Start to _End, whose fourth numbers are the widths there.
object vec4 _Start;
object vec4 _End;
object vec4 _Before;
object vec4 _After;
object vec4 _StartColor = 1 1 1 1;
object vec4 _EndColor = 1 1 1 1;
object float _Progress = 1; // the part of each piece that shows, from its start
uniform mat4 _ViewProjection;
uniform vec3 _CameraPosition;
uniform sampler2D _MainTex;
passed vec2 uv;
passed vec4 tint;

#vertex
vec3 Direction(vec3 from, vec3 to, vec3 otherwise)
{
    vec3 way = to - from;
    return dot(way, way) > 1e-10 ? normalize(way) : otherwise;
}

// Without perspective the eye is in the same direction from everywhere.
vec3 ToEye(vec3 position)
{
    vec3 perspective = vec3(_ViewProjection[0].w, _ViewProjection[1].w, _ViewProjection[2].w);
    if (perspective == vec3(0.0))
        return vec3(_ViewProjection[0].z, _ViewProjection[1].z, _ViewProjection[2].z);
    return _CameraPosition - position;
}

void main()
{
    bool isEnd = vertexUv.x > 0.5;
    vec4 here = isEnd ? _End : _Start;
    vec3 along = Direction(_Start.xyz, _End.xyz, vec3(0.0, 0.0, 1.0));
    vec3 neighbour = isEnd ? Direction(_End.xyz, _After.xyz, along) : Direction(_Before.xyz, _Start.xyz, along);
    vec3 mean = Direction(vec3(0.0), along + neighbour, along);
    vec3 side = Direction(vec3(0.0), cross(mean, ToEye(here.xyz)), vec3(1.0, 0.0, 0.0));
    float longer = 1.0 / max(dot(mean, along), 0.5);
    uv = vertexUv;
    tint = isEnd ? _EndColor : _StartColor;
    gl_Position = _ViewProjection * vec4(here.xyz + side * (vertexUv.y - 0.5) * here.w * longer, 1.0);
}

#fragment
out vec4 colour;
void main()
{
    if (uv.x > _Progress)
        discard;
    colour = texture(_MainTex, uv) * tint;
}
