// The days and skies of the demo "Weather".

#include "Bindero/Core/GlobalContext.h"
#include "Engine/Data/Fields.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/ParticleSystem.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Picture/Shader.h"
#include "Engine/Picture/Sky.h"
#include "Engine/Time/Time.h"
#include "Global/Performance/IQualityManager.h"
#include "Shaders/ShaderVisualContext.h"
#include "Shaders/Weather/WeatherManager.h"

#include <utility>

namespace
{
// Lets a day pass quickly, and brings weather at its times.
class WeatherTour final : public Component
{
public:
    struct Act
    {
        float at = 0.0f;     // seconds of real time since the start
        float hour = -1.0f;  // of the day; it goes on when below 0
        int quality = -1;    // a level, or the present one
        bool isSnow = false; // in place of rain
        WeatherManager::WeatherSettings weather;

        void Describe(Fields& fields)
        {
            fields("at", at)("hour", hour)("quality", quality)("isSnow", isSnow)("weather", weather);
        }
    };

    void Describe(Fields& fields) override { fields("acts", acts)("secondsOfDay", secondsOfDay)("location", location); }

    void Created() override
    {
        if (!location.empty())
            Scenes::Load(location, SceneLoadMode::Additive);
    }

    void LateFrame() override
    {
        auto* weather = Scenes::FindComponent<WeatherManager>();
        Sky* sky = Sky::Instance();
        if (!weather || !sky)
            return;
        for (; next < acts.size() && Time::UnscaledNow() >= acts[next].at; ++next)
            Play(acts[next], *weather, *sky);
        if (secondsOfDay > 0.0f && next > 0)
            sky->SetHour(sky->Hour() + Time::Delta() * 24.0f / secondsOfDay);
        TellWhatFalls(*weather);
    }

private:
    void TellWhatFalls(const WeatherManager& weather)
    {
        std::string_view now = "Nothing";
        for (const char* name : {"Drops", "Snow"})
            if (weather.Object().Find(name)->Get<ParticleSystem>()->Count() > 0)
                now = name;
        if (std::exchange(falling, now) != now)
            Log::Info("{:.0f}: from the sky: {}", Time::UnscaledNow(), now);
    }

    static void SetQuality(int level)
    {
        if (GlobalContext::Exists())
            return GlobalContext::Instance().GetBean<IQualityManager>().SetConfig(level);
        Picture::SetQualityLevel(level);
        Shader::SetLevel(600 + 100 * level);
    }

    void Play(const Act& act, WeatherManager& weather, Sky& sky) const
    {
        if (act.hour >= 0.0f)
            sky.SetHour(act.hour);
        if (act.quality >= 0)
            SetQuality(act.quality);
        if (auto* context = ShaderVisualContext::Instance(); context && context->IsXmasActive() != act.isSnow)
            context->SetXmasVisualActive(act.isSnow);
        weather.target = act.weather;
        weather.SettleSnow(act.isSnow ? 1.0f : 0.0f);
        if (act.isSnow)
            weather.target.rainType = RainType::Snow;
        Log::Info("{:.0f}: hour {:.0f}, rain {}, clouds {}, air {}, {} drawing calls", Time::UnscaledNow(), sky.Hour(),
                  ::ToText(weather.target.rainType), ::ToText(weather.target.cloudType),
                  ::ToText(weather.target.atmosphereType), Picture::DrawingCalls());
    }

    std::vector<Act> acts;
    float secondsOfDay = 0.0f; // 0 leaves the sky its own pace
    std::string location;      // to load, where no game is played
    size_t next = 0;
    std::string_view falling;
};
const ComponentClass<WeatherTour> componentClass{"WeatherTour"};
}
