// Small animals from afar: birds beat their wings, fish wind through the water.
#include "Light.glsl"
#include "Time.glsl"
object vec4 _Color = 1 1 1 1;
uniform mat4 _ViewProjection;
uniform float _Wings; // beats a second; 0 for fish
passed vec3 position;
passed vec3 normal;
passed vec3 tint;

#vertex
void main()
{
    // A rhythm of its own for each.
    float own = float(gl_InstanceID) * 1.7;
    vec3 move = vec3(0.0);
    float side = abs(vertexPosition.x);
    if (_Wings > 0.0)
        move.y = max(side - 0.09, 0.0) * (0.25 + 0.75 * sin((_PartOfHour * 3600.0 * _Wings + side * -0.25) * Round + own));
    else
        move.x = 0.07 * sin(_PartOfHour * Round * 5157.0 + vertexPosition.z * 9.0 + own) * (0.5 - vertexPosition.z);
    position = ToWorld(vec4(vertexPosition + move, 1.0));
    normal = WorldNormal();
    tint = vertexColour.rgb * _Color.rgb;
    gl_Position = _ViewProjection * vec4(position, 1.0);
}

#fragment
out vec4 colour;
void main()
{
    vec3 n = normalize(normal);
    vec3 light = _LightColour * max(dot(n, _LightDirection), 0.0) + mix(_GroundColour, _AmbientColour, n.y * 0.5 + 0.5);
    if (_GroundLightArea.z > 0.0)
        light += LampLight(GroundLight(position.xz).rgb, position, n) * 0.75;
    colour = vec4(ToScreen(ThroughAir(ToLinear(tint) * light, position)), 1.0);
}
