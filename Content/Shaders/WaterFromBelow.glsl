// The surface of open water, for eyes below it: a bright window to the sky above them, and a mirror around it.
#include "Light.glsl"
#include "Waves.glsl"
uniform mat4 _ViewProjection;
passed vec3 position;

#vertex
void main()
{
    position = WorldPosition();
    gl_Position = _CameraPosition.y < position.y ? _ViewProjection * vec4(position, 1.0) : vec4(2.0, 2.0, 2.0, 1.0);
}

#fragment
out vec4 colour;

void main()
{
    vec3 way = position - _CameraPosition;
    float distance = length(way);
    vec3 up = way / distance;
    float steepness = dot(Waves(position.xz * 1.6, distance * 0.2), up);

    // Light from outside comes down within 49 degrees of the vertical.
    float window = smoothstep(0.5, 0.8, steepness);
    vec3 light = _LightColour * max(_LightDirection.y, 0.0) + _AmbientColour;
    vec3 mirrored = vec3(0.035, 0.26, 0.32) * light * (0.55 + 1.7 * steepness);
    vec3 sky = SkyColour(normalize(vec3(up.x, up.y * 0.8, up.z))) * 1.1;
    float ripple = pow(max(steepness, 0.0), 3.0) * texture(_Noise, position.xz * 0.2 + _Time * 0.03).r;
    colour = vec4(ToScreen(mix(mirrored, sky, window) + light * 0.12 * ripple), mix(0.92, 0.45, window));
}
