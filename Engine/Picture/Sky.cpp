#include "Engine/Picture/Sky.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/ShaderValues.h"
#include "Engine/Time/Time.h"

static const ComponentClass<Sky> componentClass{"Sky"};

void Sky::Describe(Fields& fields)
{
    fields("hour", hour)("dayMinutes", dayMinutes)("nightPace", nightPace);
    fields("noonTilt", noonTilt)("nearCamera", nearCamera);
    fields("zenithColour", zenithColour)("horizonColour", horizonColour)("sunColour", sunColour);
    fields("ambientColour", ambientColour)("groundColour", groundColour)("sunIntensity", sunIntensity);
    fields("ambientIntensity", ambientIntensity)("lampLight", lampLight);
    fields("sunRayColour", sunRayColour)("moonRayColour", moonRayColour);
    fields("cloudOpacity", cloudOpacity)("cloudCoverage", cloudCoverage)("cloudBrightness", cloudBrightness);
    fields("cloudWetness", cloudWetness)("fogginess", fogginess)("atmosphereBrightness", atmosphereBrightness);
    fields("clearView", clearView)("foggyView", foggyView);
}

void Sky::SwitchedOn()
{
    active.push_back(this);
    light = Object().Get<Light>();
    TurnSun();
}

void Sky::SwitchedOff()
{
    std::erase(active, this);
}

void Sky::SetHour(float newHour)
{
    if (!std::isfinite(newHour)) // time could never move on from there
        return;
    hour = Repeat(newHour, 24.0f);
    if (light)
        TurnSun();
}

void Sky::SetAtmosphereBrightness(float value)
{
    if (std::exchange(atmosphereBrightness, value) != value && light)
        TurnSun();
}

void Sky::Frame()
{
    if (IsTimePassing())
        SetHour(hour + Time::Delta() * (IsDay() ? 1.0f : nightPace) * 24.0f / (dayMinutes * 60.0f));
}

// The sun rises in the east (+x) and is in the south at noon; the moon stands opposite.
void Sky::TurnSun()
{
    const Quaternion path = Quaternion::Euler(-noonTilt, 0.0f, 0.0f);
    sunDirection = path * (Quaternion::AngleAxis((hour - 12.0f) * 15.0f, Vector3::Forward) * Vector3::Up);
    const float height = 0.5f + std::asin(sunDirection.y) / Pi;
    Object().SetRotation(Quaternion::LookRotation(IsDay() ? -sunDirection : sunDirection));
    light->SetColour(sunColour.Evaluate(height));
    light->SetIntensity(sunIntensity.Evaluate(height) * atmosphereBrightness);
}

Camera* Sky::NearCamera() const
{
    return nearCamera ? nearCamera.Get() : Camera::Main();
}

float Sky::SunZenith() const
{
    return Angle(sunDirection, Vector3::Up);
}

// The part of a light in the sky that clouds and fog let through.
static float ClearnessOf(const Sky& sky)
{
    return (1.0f - sky.CloudCoverage() * sky.CloudOpacity()) * (1.0f - sky.Fogginess());
}

float Sky::SunVisibility() const
{
    return Clamp01(sunDirection.y * 10.0f) * ClearnessOf(*this);
}

float Sky::MoonVisibility() const
{
    return Clamp01(-sunDirection.y * 10.0f) * ClearnessOf(*this);
}

namespace
{
Vector4 Linear(const Colour& colour, float brightness)
{
    const auto channel = [&](float value) { return std::pow(value, 2.2f) * brightness; };
    return {channel(colour.r), channel(colour.g), channel(colour.b), 1.0f};
}

// Clouds take the colour out of the light, not its brightness.
Vector4 Greyed(const Vector4& colour, float part)
{
    const float grey = 0.3f * colour.x + 0.59f * colour.y + 0.11f * colour.z;
    return {Lerp(colour.x, grey, part), Lerp(colour.y, grey, part), Lerp(colour.z, grey * 1.08f, part), colour.w};
}

struct Ids
{
    int sunDirection = ShaderValues::IdOf("_SunDirection"), lightDirection = ShaderValues::IdOf("_LightDirection"),
        light = ShaderValues::IdOf("_LightColour"), ambient = ShaderValues::IdOf("_AmbientColour"),
        ground = ShaderValues::IdOf("_GroundColour"), zenith = ShaderValues::IdOf("_ZenithColour"),
        horizon = ShaderValues::IdOf("_HorizonColour"), air = ShaderValues::IdOf("_Air"),
        clouds = ShaderValues::IdOf("_Clouds"), glow = ShaderValues::IdOf("_SunGlow");
};

const Ids& AllIds()
{
    static const Ids ids;
    return ids;
}

Vector4 ToVector4(const Vector3& v)
{
    return {v.x, v.y, v.z, 0.0f};
}
}

void Sky::PublishLatest()
{
    active.empty() ? PublishNone() : active.back()->Publish();
}

void Sky::Publish() const
{
    const Ids& ids = AllIds();
    const float height = 0.5f + std::asin(sunDirection.y) / Pi;
    const float cover = cloudCoverage * cloudOpacity;
    const float grey = 0.8f * cover * cover;
    const float day = Clamp01(1.0f + sunDirection.y * 10.0f);
    // Closed clouds and fog spread the sun's light until its shadows hardly show.
    const float spread = 0.8f * day * std::max(cover * cover, fogginess * fogginess);
    // It comes from all sides then. By night clouds throw the city's light back.
    const float around = 1.0f + 1.2f * spread * std::max(sunDirection.y, 0.0f);
    const float ambient =
        ambientIntensity.Evaluate(height) * Lerp(1.0f + 0.5f * cover, atmosphereBrightness * around, day);
    const float view = 1.0f / Lerp(1.0f / clearView, 1.0f / foggyView, fogginess * fogginess);
    ShaderValues& global = ShaderValues::Global();
    global.SetVector(ids.sunDirection, ToVector4(sunDirection));
    global.SetVector(ids.zenith, Greyed(Linear(zenithColour.Evaluate(height), atmosphereBrightness), grey));
    global.SetVector(ids.horizon, Greyed(Linear(horizonColour.Evaluate(height), atmosphereBrightness), grey));
    global.SetVector(ids.ambient, Linear(ambientColour.Evaluate(height), ambient));
    global.SetVector(ids.ground, Linear(groundColour.Evaluate(height), ambient));
    // In a dark storm lamps go on earlier and off later.
    const float lamps = lampLight.Evaluate(height - 0.2f * (1.0f - atmosphereBrightness));
    global.SetVector(ids.air, {0.693f / view, lamps, cloudWetness, fogginess});
    // Closed clouds hide the moon that lights them, and are no brighter then than those of a storm.
    const float moonlit = Lerp(1.0f - 0.7f * cover * cover, 1.0f, day);
    global.SetVector(ids.clouds, {cloudOpacity, cloudCoverage, std::min(cloudBrightness, moonlit), 0.0f});

    const float low = 1.0f - SmoothStep(0.0f, 1.0f, std::abs(sunDirection.y) / 0.45f);
    global.SetFloat(ids.glow, sunDirection.y > -0.1f ? 0.12f * low : 0.0f);

    // Clouds take light from the sun and leave it soft.
    const Light* current = Light::Current();
    const float direct = (1.0f - 0.7f * cover) * (1.0f - spread);
    global.SetVector(ids.lightDirection, ToVector4(current ? -current->Object().Forward() : Vector3::Up));
    global.SetVector(ids.light, current ? Linear(current->GetColour(), current->Intensity() * direct) : Vector4{});
}

void Sky::PublishNone()
{
    const Ids& ids = AllIds();
    const Light* current = Light::Current();
    ShaderValues& global = ShaderValues::Global();
    const Vector3 direction = current ? -current->Object().Forward() : Vector3{0.4f, 0.8f, -0.45f}.Normalised();
    global.SetVector(ids.sunDirection, ToVector4(direction));
    global.SetVector(ids.lightDirection, ToVector4(direction));
    global.SetVector(ids.light,
                     current ? Linear(current->GetColour(), current->Intensity()) : Vector4{1.6f, 1.5f, 1.4f, 1.0f});
    global.SetVector(ids.zenith, {0.12f, 0.3f, 0.7f, 1.0f});
    global.SetVector(ids.horizon, {0.5f, 0.65f, 0.8f, 1.0f});
    global.SetVector(ids.ambient, {0.5f, 0.6f, 0.7f, 1.0f});
    global.SetVector(ids.ground, {0.3f, 0.28f, 0.25f, 1.0f});
    global.SetVector(ids.air, {});
    global.SetVector(ids.clouds, {});
}
