// Light, air and tone of the whole world. Colours are linear inside and turned for the screen by ToScreen.
uniform vec3 _CameraPosition;
uniform vec3 _SunDirection;   // towards the sun
uniform vec3 _LightDirection; // towards the sun by day, the moon by night
uniform vec3 _LightColour;
uniform vec3 _AmbientColour;
uniform vec3 _GroundColour;
uniform vec3 _ZenithColour;
uniform vec3 _HorizonColour;
uniform vec4 _Air; // density, lamp light, wetness, fog
uniform float _SunGlow; // in the air around the sun, strong when it is low

vec3 ToLinear(vec3 colour) { return colour * colour; }

// Film-like: soft towards white, so that bright things keep their colour.
vec3 ToScreen(vec3 colour)
{
    colour = colour * (2.51 * colour + 0.03) / (colour * (2.43 * colour + 0.59) + 0.14);
    colour = sqrt(clamp(colour, 0.0, 1.0));
    colour = mix(colour, colour * colour * (3.0 - 2.0 * colour), 0.35);
    return mix(vec3(dot(colour, vec3(0.3, 0.59, 0.11))), colour, 1.12);
}

// The sky without clouds.
vec3 SkyColour(vec3 direction)
{
    float up = max(direction.y, 0.0);
    vec3 colour = mix(_HorizonColour, _ZenithColour, 1.0 - pow(1.0 - up, 3.0));
    float sun = max(dot(direction, _SunDirection), 0.0);
    float wide = sun * sun * sun;
    colour += _LightColour * (_SunGlow * wide * wide + 0.05 * pow(sun, 64.0) * step(-0.1, _SunDirection.y));
    return colour;
}

// The part of a thing's light that comes through to the eye.
float Clearness(vec3 position)
{
    // Thinner above the city.
    float height = max(0.0, 0.5 * (position.y + _CameraPosition.y));
    return exp(-_Air.x * distance(position, _CameraPosition) * exp(-height * 0.004));
}

// What is left of a puff before the eye, from so many metres on: nobody shall be blinded. 0 metres leave it whole.
float ThinnedBeforeEye(vec3 position, float reach)
{
    return reach > 0.0 ? smoothstep(0.25, 1.0, distance(position, _CameraPosition) / reach) : 1.0;
}

vec3 ThroughAir(vec3 colour, vec3 position)
{
    vec3 way = position - _CameraPosition;
    vec3 direction = way / max(length(way), 0.001);
    vec3 air = mix(_HorizonColour, _ZenithColour, 0.17);
    float sun = max(dot(direction, _SunDirection), 0.0);
    sun *= sun * sun;
    return mix(air + _LightColour * sun * sun * _SunGlow, colour, Clearness(position));
}
