uniform sampler2D _Noise;
uniform float _Time;

// Which way the surface of open water faces.
vec3 Waves(vec2 place, float distance)
{
    // Long waves run towards the shore, small ones cross them.
    vec2 slope = 0.5 * (texture(_Noise, place * vec2(0.030, 0.011) - _Time * vec2(0.012, 0.001)).rg - 0.5) +
                 0.8 * (texture(_Noise, place * vec2(0.11, 0.06) - _Time * vec2(0.021, 0.017)).gr - 0.5) +
                 0.9 * (texture(_Noise, place * 0.27 + _Time * vec2(-0.03, 0.041)).gb - 0.5);
    float calm = 1.0 / (1.0 + distance * 0.014);
    return normalize(vec3(slope.x * 0.22 * calm, 1.0, slope.y * 0.22 * calm));
}
