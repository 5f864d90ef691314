// Nearly everything in the world. The alpha of a vertex colour tells its surface; see MeshSurface.
#include "Light.glsl"
object vec4 _Color = 1 1 1 1;
object vec4 _ColorVar0 = 0.8 0.2 0.15 1;
object vec4 _ColorVar1 = 0.9 0.9 0.9 1;
object float _FreezeAmount;
object float _UVOffsetX;
uniform mat4 _ViewProjection;
uniform sampler2D _MainTex;
uniform sampler2D _Noise;
uniform sampler2D _Pictures; // signs, doors and shop windows; their alpha tells how they shine at night
uniform sampler2D _WeatherTex; // rain drops or snow, as they lie on things
uniform float _SnowCover;      // how much of it has settled
#if LEVEL >= 700
uniform samplerCube _GlobalReflection; // houses around a street; see make-skyline.py
uniform sampler2D _BRDFGlobal;         // how lacquer and glass answer the light: across the light, down the eye
uniform float BRDF_LUM;                // how bright the sun is, 0..1
#endif
passed vec3 position;
passed vec3 normal;
passed vec2 uv;
passed vec4 tint;

#vertex
#include "Leaves.glsl"
void main()
{
    position = Swayed(WorldPosition());
    normal = WorldNormal();
    uv = vertexUv + vec2(_UVOffsetX, 0.0);
    tint = vertexColour;
    gl_Position = _ViewProjection * vec4(position, 1.0);
#ifdef FADES
    // A camera in a wall cuts the wall away, but not the back of who leans on it.
    if (gl_Position.w > 0.3)
        gl_Position.z = max(gl_Position.z, -gl_Position.w);
#endif
}

#fragment
out vec4 colour;

// Small differences, so that large plain areas look like stuff.
float Grain(vec3 n)
{
    if (n.y < 0.6)
        return 1.0;
    float coarse = texture(_Noise, position.xz * 0.017).r, fine = texture(_Noise, position.xz * 0.23).g;
    return 0.86 + 0.18 * coarse + 0.10 * fine;
}

// Tufts near the eye, bright above and dark between. They lie in waves, so that nobody sees them repeat.
vec3 Grass()
{
    vec3 noise = texture(_Noise, position.xz * vec2(0.9, 0.6) + 0.4 * sin(position.zx * 0.31)).rgb;
    vec3 tufts = mix(vec3(0.83, 0.86, 0.82), vec3(1.12, 1.09, 1.03), smoothstep(0.25, 0.75, 0.3 * noise.g + 0.7 * noise.b));
    float green = clamp(12.0 * (tint.g - tint.r), 0.0, 1.0); // land turns to sand and rock
    return mix(vec3(1.0), tufts, green * (1.0 - smoothstep(8.0, 40.0, distance(position, _CameraPosition))));
}

// Slabs of stone with joints between them.
float Tiles()
{
    vec2 place = position.xz / 1.25;
    vec2 width = fwidth(place) + 0.02;
    vec2 joint = smoothstep(vec2(0.0), width, fract(place)) * smoothstep(vec2(0.0), width, 1.0 - fract(place));
    float seen = clamp(1.0 - 2.0 * max(width.x, width.y), 0.0, 1.0);
    float own = fract(sin(dot(floor(place), vec2(12.99, 78.23))) * 437.58);
    return 0.84 - seen * (0.16 * (1.0 - joint.x * joint.y) + 0.07 * own); // noon would burn them out
}

bool Is(float surface) { return abs(tint.a * 255.0 - surface) < 8.0; }

// How much of a thing snow hides. It gathers in patches that grow together, and turns the normal to its small drifts.
float SnowAt(inout vec3 n, float open, float patches, float brightness)
{
    // Roofs and crowns are open to the sky, whatever the ground below them is. On dark streets wheels leave little.
    float above = Is(40.0) ? 1.0 : smoothstep(2.5, 5.0, position.y);
    open = max(open, above) * mix(0.35, 0.95, max(above, smoothstep(0.15, 0.3, brightness)));
    open *= smoothstep(-1.9, -1.7, position.y); // waves wash the beach
    float depth = 0.4 * patches + 0.6 * texture(_Noise, position.xz * 0.013).b;
    float snow = smoothstep(0.0, 0.3, depth - 1.0 + 1.1 * _SnowCover) * smoothstep(0.2, 0.6, n.y) * open;
#if LEVEL >= 700
    vec2 place = position.xz * 0.06;
    float here = texture(_Noise, place).g;
    vec2 slope = vec2(texture(_Noise, place + vec2(0.02, 0.0)).g, texture(_Noise, place + vec2(0.0, 0.02)).g) - here;
    n = normalize(n - vec3(slope.x, 0.0, slope.y) * snow * 2.5);
#endif
    return snow;
}

void main()
{
#ifdef FADES
    // Leaves out pixels in a fine pattern.
    const float pattern[16] = float[](0.03, 0.53, 0.16, 0.66, 0.78, 0.28, 0.91, 0.41, 0.22, 0.72, 0.09, 0.59, 0.97, 0.47, 0.84, 0.34);
    ivec2 pixel = ivec2(gl_FragCoord.xy) & 3;
    // A crown around the eye would veil the whole picture.
    float shown = _Color.a * (Is(40.0) ? ThinnedBeforeEye(position, 12.0) : 1.0);
    if (shown < pattern[pixel.y * 4 + pixel.x])
        discard;
#endif
    vec3 toEye = normalize(_CameraPosition - position);
    vec3 n = normalize(normal);
    vec3 base = ToLinear(tint.rgb * _Color.rgb * (Is(205.0) ? Grass() : texture(_MainTex, uv).rgb));
    float gloss = 0.0, shine = 0.0, blur = 3.2; // of what paint mirrors
    vec3 glow = vec3(0.0);

#if LEVEL >= 700
    if (tint.a > 0.95 || Is(10.0) || Is(205.0))
        base *= Grain(n);
#endif
    if (Is(10.0))
        base *= Tiles();
    else if (Is(220.0))
        base = ToLinear(_ColorVar0.rgb * tint.rgb * _Color.rgb), gloss = 0.7, shine = 0.06;
    else if (Is(190.0))
        base = ToLinear(_ColorVar1.rgb * tint.rgb * _Color.rgb), gloss = 0.7, shine = 0.06;
    else if (Is(160.0))
        gloss = 0.95, shine = 0.12;
    else if (Is(130.0))
    {
        // uv.x tells one window from the next, uv.y runs up it.
        gloss = 0.95, shine = 0.16, blur = 4.8; // flat panes would show a grid of other windows
        float lit = step(1.0 - 0.42 * _Air.y, uv.x) * _Air.y;
        vec3 warm = mix(vec3(1.0, 0.42, 0.12), vec3(1.0, 0.70, 0.36), fract(uv.x * 37.0));
        glow = warm * lit * (0.30 + 0.35 * fract(uv.x * 91.0)) * (0.65 + 0.5 * uv.y);
    }
    else if (Is(100.0))
        glow = base * (0.25 + 1.7 * _Air.y);
    else if (Is(238.0))
    {
        vec4 picture = texture(_Pictures, uv);
        base *= ToLinear(picture.rgb);
        glow = base * picture.a * (0.1 + 1.2 * _Air.y);
        gloss = 0.3, shine = 0.03, blur = 4.8;
    }
    else if (Is(70.0))
        gloss = 0.5, shine = 0.25;

    float ground = 1.0, open = 1.0;
    vec3 lamps = vec3(0.0);
    if (_GroundLightArea.z > 0.0)
    {
        vec4 map = GroundLight(position.xz + n.xz * 0.6);
        ground = mix(map.a, 1.0, clamp(position.y / 14.0, 0.0, 1.0));
        open = smoothstep(0.1, 0.4, ground) * step(-2.0, position.y); // nothing falls on the ground of the sea
        lamps = LampLight(map.rgb, position, n);
    }

    // Rain and snow stay where they can lie, but not on lamps. What lies there is black where it is water.
    float wet = 0.0;
    if (_Air.z > 0.0 && !Is(100.0) && textureSize(_WeatherTex, 0).x > 1)
    {
        vec4 weather = texture(_WeatherTex, position.xz * 0.11);
        float level = smoothstep(0.5, 0.9, n.y) * open;
        base *= 1.0 - 0.35 * _Air.z * open * (1.0 - weather.r);
        wet = _Air.z * level * (1.0 - weather.r);
#if LEVEL >= 700
        float puddle = smoothstep(0.98, 1.0, n.y) * weather.a * wet;
        shine = max(shine, 0.07 * wet + 0.13 * puddle);
        gloss = max(gloss, 0.15 * wet + 0.5 * puddle);
#endif
#ifndef FADES
        if (_SnowCover > 0.0)
        {
            float snow = SnowAt(n, open, weather.a, base.g);
            base = mix(base, ToLinear(weather.rgb), snow);
            shine *= 1.0 - snow;
            gloss *= 1.0 - snow;
            wet *= 1.0 - snow;
        }
#endif
    }

    float sun = max(dot(n, _LightDirection), 0.0);
    if (sun > 0.0)
        sun *= SunLight(position, n);
    vec3 ambient = mix(_GroundColour, _AmbientColour, n.y * 0.5 + 0.5) * ground;
    vec3 light = _LightColour * sun + ambient + lamps * 0.75;
    vec3 result = base * light;

    if (shine > 0.0)
    {
        float edge = pow(1.0 - max(dot(n, toEye), 0.0), 4.0);
        vec3 mirrored = reflect(-toEye, n);
        vec3 street = base * 0.3 + (_HorizonColour * 0.25 + _GroundColour * 0.35);
        vec3 seen = mix(street, SkyColour(mirrored), smoothstep(-0.12, 0.06, mirrored.y));
#if LEVEL >= 700
        if (textureSize(_GlobalReflection, 0).x > 1)
        {
            vec4 house = texture(_GlobalReflection, mirrored, mix(blur, 6.0, wet)); // wet ground blurs it more
            vec3 wall = ToLinear(house.rgb) * (_AmbientColour * 0.7 + _LightColour * 0.35 * BRDF_LUM);
            wall += vec3(0.7, 0.43, 0.2) * smoothstep(0.75, 0.95, house.a) * _Air.y;
            seen = mix(seen, wall, smoothstep(0.2, 0.6, house.a) * (1.0 - smoothstep(8.0, 50.0, position.y))); // roofs see the sky
        }
#endif
        result = mix(result, seen * ground + lamps * 0.35 * wet, clamp(shine + edge * gloss, 0.0, 0.9));
#if LEVEL >= 700
        float glint = texture(_BRDFGlobal, vec2(max(dot(n, _LightDirection), 0.0), 1.0 - max(dot(n, normalize(toEye + _LightDirection)), 0.0))).a;
#else
        float glint = pow(max(dot(mirrored, _LightDirection), 0.0), 90.0);
#endif
        result += _LightColour * glint * gloss * sun * 2.0;
    }
    result += glow;

    if (_FreezeAmount > 0.0)
    {
        // A coat of ice: bright at its edges, with white frost that lies on top and in patches.
        float edge = pow(1.0 - max(dot(n, toEye), 0.0), 2.0);
        float patches = texture(_Noise, position.xy * 0.9 + position.zz * 0.7).r;
        float frost = smoothstep(0.62 - 0.3 * n.y, 0.9 - 0.3 * n.y, patches + 0.25);
        vec3 ice = mix(vec3(0.05, 0.26, 0.62), vec3(0.62, 0.84, 1.0), clamp(frost * 0.5 + edge * 0.9, 0.0, 1.0));
        float glint = pow(max(dot(reflect(-toEye, n), _LightDirection), 0.0), 40.0);
        result = mix(result, ice * (light * 0.42 + 0.08) + _LightColour * glint * 0.8, min(_FreezeAmount * 1.3, 1.0) * 0.92);
    }
    float cover = 1.0;
#ifdef SEEN_THROUGH
    cover = mix(SEEN_THROUGH, 0.95, pow(1.0 - abs(dot(n, toEye)), 3.0));
#endif
    colour = vec4(ToScreen(ThroughAir(result, position)), cover);
}
