// Where clouds are, on a plane high above. They drift.
uniform float _Time;
uniform vec4 _Clouds; // opacity, coverage, brightness

float CloudShape(sampler2D noise, vec2 place)
{
    place += _Time * vec2(0.0012, 0.0005);
    return texture(noise, place).r * 0.65 + texture(noise, place * 2.7 + 0.3).r * 0.25 + texture(noise, place * 7.1).r * 0.10;
}

// The shape from which on there is cloud.
float CloudEdge() { return mix(0.72, 0.25, _Clouds.y); }
