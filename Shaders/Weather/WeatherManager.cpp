#include "Shaders/Weather/WeatherManager.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Sky.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/Time.h"
#include "Shaders/DravonShaderHelper.h"
#include "Shaders/ShaderVisualContext.h"

#include <utility>

static const ComponentClass<WeatherManager> componentClass{"WeatherManager"};

namespace
{
// Outlives the scenes.
class LastWeather final : public Component
{
public:
    static LastWeather* Find() { return instance.Get(); }

    static void Keep(const WeatherManager::Course& course)
    {
        if (!instance)
        {
            SceneObject& object = SceneObject::Create("LastWeather");
            instance = &object.Add<LastWeather>();
            Scenes::Keep(object);
        }
        instance->course = course;
    }

    WeatherManager::Course course;

private:
    static inline Ref<LastWeather> instance;
};
const ComponentClass<LastWeather> lastWeatherClass{"LastWeather"};
}

void WeatherManager::WeatherSettings::Describe(Fields& fields)
{
    fields("RainType", rainType)("CloudType", cloudType)("AtmosphereType", atmosphereType);
}

void WeatherManager::Describe(Fields& fields)
{
    fields("rain", rain)("FadeTime", fadeTime)("ChangeEverySeconds", changeEverySeconds);
    fields("WeatherChangeType", weatherChangeType)("MainWeatherSettings", mainWeatherSettings);
    fields("holidayStart", holidayStart)("holidayEnd", holidayEnd)("snowTime", snowTime);
}

void WeatherManager::Started()
{
    chance = Random::Shared(); // a copy, so that the weather takes no numbers away from the game
    rain.Init();
    if (const Sky* sky = Sky::Instance())
        clear = {sky->CloudOpacity(), sky->CloudCoverage(), sky->CloudBrightness(),
                 sky->CloudWetness(), sky->Fogginess(),     sky->AtmosphereBrightness()};
    if (ShaderVisualContext* context = ShaderVisualContext::Instance())
    {
        const DateTime today = DateTime::Now();
        const int day = today.Month() * 100 + today.Day();
        const bool isOverNewYear = holidayStart > holidayEnd;
        const bool isLate = day >= holidayStart, isEarly = day <= holidayEnd;
        context->SetXmasVisualActive(isOverNewYear ? isLate || isEarly : isLate && isEarly);
    }
    SettleSnow(IsSnowTime() ? FirstSnow : 0.0f);
    ApplyMainWeather();
    timer = MainWeatherDuration;
    if (const LastWeather* last = LastWeather::Find())
        GoOn(last->course);
}

void WeatherManager::GoOn(const Course& last)
{
    isMainWeatherPhase = last.isMainPhase;
    timer = last.timer;
    if (!isMainWeatherPhase)
        target = last.weather;
    SettleSnow(last.snowCover);
    isAtOnce = true;
}

void WeatherManager::SwitchedOff()
{
    rainNow = RainType::None;
    SettleSnow(0.0f);
}

void WeatherManager::SettleSnow(float cover)
{
    snowCover = cover;
    ShaderValues::Global().SetFloat(DravonShaderHelper::SnowCoverPropertyID, cover);
}

bool WeatherManager::IsSnowTime()
{
    const ShaderVisualContext* context = ShaderVisualContext::Instance();
    return context && context->IsXmasActive();
}

void WeatherManager::ApplyMainWeather()
{
    target = mainWeatherSettings;
}

void WeatherManager::ApplyRandomWeather()
{
    target = {static_cast<RainType>(chance.Range(0, 3)), static_cast<CloudType>(chance.Range(0, 5)),
              static_cast<AtmosphereType>(chance.Range(0, 4))};
}

void WeatherManager::ClearUp()
{
    ApplyMainWeather();
    isMainWeatherPhase = true;
    timer = MainWeatherDuration;
    isAtOnce = true;
}

void WeatherManager::Frame()
{
    const float delta = Time::Delta();
    if (weatherChangeType == ChangeType::Random && (timer -= delta) <= 0.0f)
        ChangePhase();
    if (IsSnowTime())
        target.rainType = RainType::Snow;
    SettleSnow(MoveTowards(snowCover, IsSnowTime() ? 1.0f : 0.0f, delta / snowTime));
    rainNow = target.rainType;
    LastWeather::Keep({target, isMainWeatherPhase, timer, snowCover});
    const Sky* sky = Sky::Instance();
    if (!sky)
        return;
    rain.UpdateProcess(*sky, target.rainType);
    const bool isFading = !std::exchange(isAtOnce, false) && fadeTime > 0.0f;
    Approach(LookOf(target), isFading ? Clamp01(delta / fadeTime) : 1.0f);
}

void WeatherManager::ChangePhase()
{
    if (isMainWeatherPhase)
        ApplyRandomWeather();
    else
        ApplyMainWeather();
    timer = isMainWeatherPhase ? changeEverySeconds.Random(chance) : MainWeatherDuration;
    isMainWeatherPhase = !isMainWeatherPhase;
}

WeatherManager::Look WeatherManager::LookOf(const WeatherSettings& weather) const
{
    constexpr float wetness[] = {0.0f, 0.5f, 1.0f, 1.0f};
    constexpr float coverage[] = {0.0f, 0.1f, 0.3f, 0.6f, 1.0f};
    constexpr float fogginess[] = {0.0f, 1.0f, 0.5f, 1.0f};
    const bool isStorm = weather.atmosphereType == AtmosphereType::Storm;
    return {.cloudOpacity = weather.cloudType == CloudType::None ? 0.0f : clear.cloudOpacity,
            .cloudCoverage = coverage[static_cast<int>(weather.cloudType)],
            .cloudBrightness = clear.cloudBrightness * (isStorm ? 0.3f : 1.0f),
            .cloudWetness = wetness[static_cast<int>(weather.rainType)],
            .fogginess = fogginess[static_cast<int>(weather.atmosphereType)],
            .atmosphereBrightness = clear.atmosphereBrightness * (isStorm ? 0.5f : 1.0f)};
}

void WeatherManager::Approach(const Look& look, float t) const
{
    Sky& sky = *Sky::Instance();
    sky.SetCloudOpacity(Lerp(sky.CloudOpacity(), look.cloudOpacity, t));
    sky.SetCloudCoverage(Lerp(sky.CloudCoverage(), look.cloudCoverage, t));
    sky.SetCloudBrightness(Lerp(sky.CloudBrightness(), look.cloudBrightness, t));
    sky.SetCloudWetness(Lerp(sky.CloudWetness(), look.cloudWetness, t));
    sky.SetFogginess(Lerp(sky.Fogginess(), look.fogginess, t));
    sky.SetAtmosphereBrightness(Lerp(sky.AtmosphereBrightness(), look.atmosphereBrightness, t));
}
