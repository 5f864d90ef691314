#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/Sky.h"
#include "Engine/Sound/AudioSource.h"
#include "Engine/Time/Time.h"
#include "Shaders/Weather/WeatherManager.h"

namespace
{
constexpr float WeatherSoundFadeTime = 4.0f; // seconds
constexpr RangedFloat ThunderPause{12.0f, 40.0f};

// Rain, wind, thunder, and crickets in dry nights. Nothing of it is heard below ground or under water.
class WeatherSounds final : public Component
{
public:
    void Frame() override
    {
        const Sky* sky = Sky::Instance();
        const RainType falling = WeatherManager::Rain();
        const bool isRaining = falling == RainType::Light || falling == RainType::Heavy;
        const bool isStormy = weather->target.atmosphereType == WeatherManager::AtmosphereType::Storm;
        const float heard = Sky::IsElsewhere() || weather->IsCameraInWater() ? 0.0f : 1.0f;
        FadeTo(*rain, heard * (falling == RainType::Heavy ? 1.0f : isRaining ? 0.4f : 0.0f));
        FadeTo(*wind, heard * (isStormy ? 1.0f : falling == RainType::Snow ? 0.4f : 0.0f));
        FadeTo(*crickets, sky && !sky->IsDay() && falling == RainType::None ? heard : 0.0f);

        if (!isStormy || !isRaining || heard == 0.0f || (toNextThunder -= Time::Delta()) > 0.0f)
            return;
        thunder->SetPitch(chance.Range(0.8f, 1.1f));
        thunder->Play();
        toNextThunder = ThunderPause.Random(chance);
    }

    void Describe(Fields& fields) override
    {
        fields("weather", weather)("rain", rain)("wind", wind)("thunder", thunder)("crickets", crickets);
    }

private:
    static void FadeTo(AudioSource& source, float volume)
    {
        source.SetVolume(MoveTowards(source.Volume(), volume, Time::Delta() / WeatherSoundFadeTime));
        if (source.Volume() == 0.0f)
            source.Stop();
        else if (!source.IsPlaying())
            source.Play();
    }

    // Set by designers
    Ref<WeatherManager> weather;
    Ref<AudioSource> rain;
    Ref<AudioSource> wind;
    Ref<AudioSource> thunder;
    Ref<AudioSource> crickets;

    float toNextThunder = 8.0f; // seconds
    RandomGenerator chance;
};
const ComponentClass<WeatherSounds> weatherSoundsClass{"WeatherSounds"};
}
