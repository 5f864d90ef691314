#pragma once

#include "Engine/Maths/Ranges.h"
#include "Engine/Objects/Component.h"
#include "Shaders/Weather/RainModule.h"

// Lets the weather of a scene change: the main weather for five minutes, then any weather for a while, and so on. The
// next scene goes on with it. In the holidays it snows in place of rain.
class WeatherManager final : public Component
{
public:
    NAMED_MEMBER_ENUM(CloudType, None = 0, Few = 1, Scattered = 2, Broken = 3, Overcast = 4)
    NAMED_MEMBER_ENUM(AtmosphereType, Clear = 0, Storm = 1, Dust = 2, Fog = 3)
    NAMED_MEMBER_ENUM(ChangeType, None = 0, Random = 1)

    struct WeatherSettings
    {
        RainType rainType = RainType::None;
        CloudType cloudType = CloudType::None;
        AtmosphereType atmosphereType = AtmosphereType::Clear;

        void Describe(Fields& fields);
    };

    // What the next scene goes on with.
    struct Course
    {
        WeatherSettings weather;
        bool isMainPhase = true;
        float timer = 300.0f; // seconds until the phase ends
        float snowCover = 0.0f;
    };

    // What the sky turns to. Snow takes the place of any rain in the holidays.
    WeatherSettings target;

    // That of the running weather; None while there is no weather.
    static RainType Rain() { return rainNow; }

    void ApplyMainWeather();
    void ApplyRandomWeather();

    // The main weather begins now, without a change that one sees.
    void ClearUp();

    // Hides rain and snow meanwhile.
    void SetCameraInWater(bool isInWater) { rain.isCameraInWater = isInWater; }
    bool IsCameraInWater() const { return rain.isCameraInWater; }

    // How much snow lies, 0 to 1. It changes slowly from then on.
    void SettleSnow(float cover);

    void Describe(Fields& fields) override;
    void Started() override;
    void SwitchedOff() override;
    void Frame() override;

private:
    // Of the sky.
    struct Look
    {
        float cloudOpacity = 1.0f;
        float cloudCoverage = 0.0f;
        float cloudBrightness = 1.0f;
        float cloudWetness = 0.0f;
        float fogginess = 0.0f;
        float atmosphereBrightness = 1.0f;
    };

    static constexpr float MainWeatherDuration = 300.0f; // seconds
    static constexpr float FirstSnow = 0.6f;             // how much already lies at the start

    static bool IsSnowTime();
    void GoOn(const Course& last);
    void ChangePhase();
    Look LookOf(const WeatherSettings& weather) const;
    void Approach(const Look& look, float t) const;

    static inline RainType rainNow = RainType::None;

    // Set by designers
    RainModule rain;
    float fadeTime = 10.0f; // seconds until most of a change is done
    RangedFloat changeEverySeconds{0.0f, 360.0f};
    ChangeType weatherChangeType = ChangeType::Random;
    WeatherSettings mainWeatherSettings;
    int holidayStart = 1220; // month and day, as 1224 for the 24th of December; snow lies from then on
    int holidayEnd = 106;    // the last day
    float snowTime = 300.0f; // seconds until snow lies everywhere

    Look clear; // how the sky was at the start
    float snowCover = 0.0f;
    float timer = 0.0f;
    bool isMainWeatherPhase = true;
    bool isAtOnce = false; // the sky doesn't approach the weather, but has it in the next frame
    RandomGenerator chance;
};
