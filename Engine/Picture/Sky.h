#pragma once

#include "Engine/Maths/Colour.h"
#include "Engine/Maths/Curve.h"
#include "Engine/Maths/Vector.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/Light.h"

class Camera;

// The sky over a scene: day and night, sun, moon and clouds. It turns and colours the Light on its own object, and says
// how bright and misty the world is. Its gradients run with the height of the sun: 0 is straight below, 0.5 at the
// horizon, 1 overhead.
class Sky final : public Component
{
public:
    using RequiredComponents = Types<Light>;

    // The first active one, or none.
    static Sky* Instance() { return active.empty() ? nullptr : active.front(); }

    // Whether one sees a place within the scene that has a light of its own, such as the metro.
    static bool IsElsewhere() { return active.size() > 1; }

    // 0..24, begins again at midnight.
    float Hour() const { return hour; }
    void SetHour(float newHour);
    bool IsTimePassing() const { return dayMinutes > 0.0f; }

    // The camera that sees the world from nearby, which weather and effects go by; none without any.
    Camera* NearCamera() const;

    // The sun by day, the moon by night.
    Light& CurrentLight() const { return *light; }

    // The angle between the sun and straight up, in degrees.
    float SunZenith() const;
    bool IsDay() const { return sunDirection.y > 0.0f; }

    // 0..1
    float SunVisibility() const;
    float MoonVisibility() const;
    const Colour& SunRayColour() const { return sunRayColour; }
    const Colour& MoonRayColour() const { return moonRayColour; }

    float CloudOpacity() const { return cloudOpacity; }
    float CloudCoverage() const { return cloudCoverage; }
    float CloudBrightness() const { return cloudBrightness; }
    float CloudWetness() const { return cloudWetness; }
    float Fogginess() const { return fogginess; }
    float AtmosphereBrightness() const { return atmosphereBrightness; }
    void SetCloudOpacity(float value) { cloudOpacity = value; }
    void SetCloudCoverage(float value) { cloudCoverage = value; }
    void SetCloudBrightness(float value) { cloudBrightness = value; }
    void SetCloudWetness(float value) { cloudWetness = value; }
    void SetFogginess(float value) { fogginess = value; }
    void SetAtmosphereBrightness(float value);

    // Tells all shaders of the latest active one, for a place within a scene may have a light of its own. Without a sky
    // they get that of a dull noon.
    static void PublishLatest();

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Frame() override;

private:
    void TurnSun();
    void Publish() const;
    static void PublishNone();

    static inline std::vector<Sky*> active;

    float hour = 12.0f;
    float dayMinutes = 0.0f; // real minutes that 24 hours take; 0 stands still
    float nightPace = 1.0f;  // how many times faster they pass while the sun is down
    float noonTilt = 35.0f;  // how far the sun stays away from straight up at noon, in degrees
    Ref<Camera> nearCamera;

    Gradient zenithColour;
    Gradient horizonColour;
    Gradient sunColour;
    Gradient ambientColour; // from above
    Gradient groundColour;  // thrown back from below
    Curve sunIntensity;
    Curve ambientIntensity;
    Curve lampLight; // how bright lamps and windows shine

    Colour sunRayColour{1.0f, 0.9f, 0.7f, 1.0f};
    Colour moonRayColour{0.5f, 0.6f, 0.9f, 1.0f};
    float cloudOpacity = 1.0f;
    float cloudCoverage = 0.3f;
    float cloudBrightness = 1.0f;
    float cloudWetness = 0.0f;
    float fogginess = 0.0f;
    float atmosphereBrightness = 1.0f;
    float clearView = 1200.0f; // metres until the air hides half, without fog
    float foggyView = 120.0f;  // the same in full fog

    Light* light = nullptr;
    Vector3 sunDirection = Vector3::Up; // towards the sun
};
