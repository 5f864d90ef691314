// Thin bright lines that meet and part, as the sun draws them through waves.
float CausticLines(sampler2D noise, vec2 place, float time)
{
    float a = texture(noise, place * 0.16 + time * vec2(0.011, 0.007)).g;
    float b = texture(noise, place * 0.21 - time * vec2(0.009, 0.012) + 0.4).g;
    return pow(1.0 - min(1.0, abs(a - b) * 4.0), 7.0);
}
