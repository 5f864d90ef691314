// Open water, from above and from below. The red of a vertex tells how near the beach is: 1 three metres up the sand, 0
// from 75 metres out.
#include "Light.glsl"
#include "CausticLines.glsl"
uniform mat4 _ViewProjection;
uniform vec4 _Clouds; // opacity, coverage
uniform sampler2D _Noise;
uniform sampler2D _WeatherTex; // rain drops or snow, as they lie on things
passed vec3 position;
passed float nearness;

#vertex
void main()
{
    position = WorldPosition();
    nearness = vertexColour.r;
    gl_Position = _ViewProjection * vec4(position, 1.0);
}

#fragment
out vec4 colour;

// How much of the waves is drawn so far away, where they are too small.
float Detail(float distance) { return 1.0 / (1.0 + distance * 0.014); }

// Which way the surface faces.
vec3 Waves(vec2 place, float distance)
{
    // Long waves run towards the shore, small ones cross them.
    vec2 slope = 0.5 * (texture(_Noise, place * vec2(0.030, 0.011) - _PartOfHour * vec2(43.0, 4.0)).rg - 0.5) +
                 0.8 * (texture(_Noise, place * vec2(0.11, 0.06) - _PartOfHour * vec2(76.0, 61.0)).gr - 0.5) +
                 0.9 * (texture(_Noise, place * 0.27 + _PartOfHour * vec2(-108.0, 148.0)).gb - 0.5);
    slope *= 0.22 * Detail(distance);
    return normalize(vec3(slope.x, 1.0, slope.y));
}

// A bright window to the sky above the eye, and a mirror around it.
vec3 FromBelow(vec3 up, float distance, vec3 light)
{
    float steepness = dot(Waves(position.xz * 1.6, distance * 0.2), up);

    // Light from outside comes down within 49 degrees of the vertical.
    float window = smoothstep(0.5, 0.8, steepness);
    vec3 mirrored = vec3(0.035, 0.26, 0.32) * light * (0.55 + 1.7 * steepness);
    vec3 sky = SkyColour(normalize(vec3(up.x, up.y * 0.8, up.z))) * 1.1;
    float ripple = pow(max(steepness, 0.0), 3.0) * texture(_Noise, position.xz * 0.2 + _PartOfHour * 108.0).r;
    return mix(mirrored, sky, window) + light * 0.12 * ripple;
}

vec3 FromAbove(vec3 toEye, float distance, vec3 light, float sun)
{
    vec3 n = Waves(position.xz, distance);
    vec3 deep = vec3(0.010, 0.105, 0.190), bright = vec3(0.060, 0.420, 0.440), sand = vec3(0.46, 0.60, 0.48);
    float shallow = smoothstep(0.0, 1.0, nearness);
    vec3 body = mix(deep, bright, smoothstep(0.0, 0.75, shallow));
    body = mix(body, sand, smoothstep(0.72, 1.0, shallow) * 0.8);
#if LEVEL >= 800
    // The sun's lines on the sand below.
    if (distance < 120.0)
        body *= 1.0 + 0.6 * sun * min(_LightColour.g, 1.0) * smoothstep(0.35, 0.8, shallow) *
                          CausticLines(_Noise, position.xz + n.xz * 2.0) * (1.0 - smoothstep(40.0, 120.0, distance));
#endif
    vec3 result = body * light;

    vec3 mirrored = reflect(-toEye, n);
    mirrored.y = abs(mirrored.y);
    float edge = 0.03 + 0.97 * pow(1.0 - max(dot(n, toEye), 0.0), 5.0);
    result = mix(result, SkyColour(mirrored), clamp(edge, 0.0, 0.8));
#if LEVEL >= 700
    // Near the eye ripples break the sun into sparks.
    vec2 ripples = texture(_Noise, position.xz * 1.1 + _PartOfHour * vec2(700.0, -600.0)).rg - 0.5;
    n = normalize(n + vec3(ripples.x, 0.0, ripples.y) * 0.25 * (1.0 - smoothstep(4.0, 40.0, distance)));
#endif
    // Waves that aren't drawn spread the sun's glitter, and dim it.
    float sharpness = mix(50.0, 880.0, Detail(distance) * Detail(distance));
    float glitter = pow(max(dot(n, normalize(toEye + _LightDirection)), 0.0), sharpness) * sharpness / 290.0;
    float cover = _Clouds.x * _Clouds.y;
    float clear = (1.0 - cover * cover) * (1.0 - _Air.w * _Air.w); // else clouds and fog hide the sun
    result += _LightColour * glitter * sun * clear;
    if (nearness < 0.8)
        return result;

    // Thin water runs up the beach and back, and leaves wet sand. Foam goes before it, and old foam lies behind.
    float offshore = 78.0 * (1.0 - nearness) - 3.0; // metres from the edge of the sand
    float spots = texture(_Noise, position.xz * 0.09 + _PartOfHour * 36.0).r, fine = texture(_Noise, position.xz * 0.31 - _PartOfHour * 54.0).g;
    float reach = 1.6 + 1.3 * sin(_PartOfHour * Round * 401.0 + position.z * 0.05) + 1.6 * (spots - 0.5);
    vec3 wetSand = ToLinear(mix(vec3(0.74, 0.66, 0.49), vec3(0.63, 0.54, 0.39), smoothstep(-0.5, 3.0, offshore))) * light;
    wetSand *= 1.0 - 0.35 * _Air.z * (1.0 - texture(_WeatherTex, position.xz * 0.11).r); // as dark in rain as the dry sand
    result = mix(wetSand, result, smoothstep(-0.4, 5.0, offshore - reach));
    float lace = smoothstep(0.35, 0.6, fine + 0.25 * spots);
    float front = smoothstep(-0.3, 0.2, offshore - reach) * (1.0 - smoothstep(0.3, 2.2, offshore - reach));
    float old = smoothstep(3.5, 5.0, offshore) * (1.0 - smoothstep(5.0, 9.0, offshore)) * smoothstep(0.45, 0.7, spots);
    return mix(result, light * 0.85, max(front * (0.45 + 0.55 * lace), 0.6 * old * lace));
}

void main()
{
    vec3 way = _CameraPosition - position;
    float distance = length(way);
    float sun = SunLight(position, vec3(0.0, 1.0, 0.0));
    vec3 light = _LightColour * max(_LightDirection.y, 0.0) * mix(0.35, 1.0, sun) + _AmbientColour;
    if (position.y > 0.0 && _GroundLightArea.z > 0.0) // the sea reaches past the map of the lamps
        light += LampLight(GroundLight(position.xz).rgb, position, vec3(0.0, 1.0, 0.0));
    vec3 result = way.y < 0.0 ? FromBelow(-way / distance, distance, light)
                              : ThroughAir(FromAbove(way / distance, distance, light, sun), position);
    colour = vec4(ToScreen(result), 1.0);
}
