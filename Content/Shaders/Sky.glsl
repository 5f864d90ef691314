#include "FullScreen.glsl"
#include "Air.glsl"
#include "Clouds.glsl"
uniform mat4 _ToWorld;
uniform sampler2D _Noise;

#fragment
out vec4 colour;

float Random(vec3 p) { return fract(sin(dot(p, vec3(12.99, 78.23, 37.72))) * 43758.5); }

vec3 Stars(vec3 direction)
{
    vec3 cell = floor(direction * 160.0);
    float bright = step(0.988, Random(cell)) * (0.4 + 0.6 * Random(cell + 7.0));
    float centre = 1.0 - smoothstep(0.1, 0.5, length(fract(direction * 160.0) - 0.5));
    return vec3(0.9, 0.95, 1.0) * bright * centre * smoothstep(-0.02, 0.2, -_SunDirection.y);
}

void main()
{
    vec4 far = _ToWorld * vec4(uv * 2.0 - 1.0, 1.0, 1.0);
    vec3 direction = normalize(far.xyz / far.w - _CameraPosition);
    vec3 result = SkyColour(direction);

    float sun = dot(direction, _SunDirection);
    float moon = dot(direction, -_SunDirection);
    result += Stars(direction) * smoothstep(0.0, 0.3, direction.y) * (1.0 - _Air.w);
    result += _LightColour * smoothstep(0.9994, 0.9997, sun) * 6.0 * step(-0.05, _SunDirection.y);
    result += vec3(0.75, 0.8, 0.9) * smoothstep(0.9992, 0.9995, moon) * smoothstep(-0.1, 0.1, -_SunDirection.y);
    result += vec3(0.05, 0.06, 0.09) * pow(max(moon, 0.0), 200.0) * smoothstep(-0.1, 0.1, -_SunDirection.y);

    // Clouds lie on a plane high above; near the horizon they melt into the air.
    if (direction.y > 0.01 && _Clouds.x > 0.0)
    {
        float shape = CloudShape(_Noise, direction.xz / (direction.y + 0.12) * 0.22);
        float edge = CloudEdge();
        float cover = smoothstep(edge, edge + 0.22, shape) * _Clouds.x * smoothstep(0.01, 0.25, direction.y);
        float thick = smoothstep(edge, edge + 0.5, shape);
        vec3 lit = (_LightColour * 0.42 + _AmbientColour * 0.75) * _Clouds.z * mix(1.0, 0.55, thick * (0.4 + 0.6 * _Air.z));
        lit += _LightColour * pow(max(sun, 0.0), 6.0) * 0.25 * (1.0 - thick);
        result = mix(result, lit, cover * 0.92);
    }
    // Fog hides it, least overhead.
    result = mix(result, mix(_HorizonColour, _ZenithColour, 0.17), _Air.w * (1.0 - 0.5 * max(direction.y, 0.0)));
    colour = vec4(ToScreen(result), 1.0);
}
