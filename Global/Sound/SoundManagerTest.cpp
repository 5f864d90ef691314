#include "Common/EventController/EventController.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Sound/AudioSource.h"
#include "Engine/Time/Time.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Sound/IRadioManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Testing/ServicesTest.h"

#include <set>

namespace
{
std::unique_ptr<Asset> MakeSilence(const std::string& name)
{
    // "20.silence" takes 20 seconds.
    return std::make_unique<AudioClip>("", 1, 100, 100 * std::stoi(name));
}
const AssetFiles silence{".silence", MakeSilence};

// Only pauses.
class PausingCanvas final : public EventOwner<ICanvasManager>
{
public:
    void SetSceneCanvas(ISceneCanvas&) override {}
    void OpenSceneView() override { eventController.RaiseEvent<PauseDeactivateEvent>({}); }
    void OpenGlobalView(GlobalView) override { eventController.RaiseEvent<PauseActivateEvent>({}); }
    void OpenView(GlobalView) override {}
    void PanelManagerResolved(IPanelManager&) override {}
    void ResetAllActiveInputCallers() override {}
    void OpenWaitingPanel() override {}
};
const MockClass<ICanvasManager, PausingCanvas> canvasClass;

class SoundManagerTest : public ServicesTest
{
protected:
    void SetUp() override
    {
        for (const char* scene : {"MissionA", "LocationA"})
            ContentFiles::Define("Scenes/" + std::string(scene), R"({"objects": []})");
        ContentFiles::Define("Once", R"({"name": "Once", "components": [{"class": "AudioSource", "volume": 0.5}]})");
        ContentFiles::Define("Loop",
                             R"({"name": "Loop", "components": [{"class": "AudioSource", "isLooping": true}]})");
        ContentFiles::Define("Far", R"({"name": "Far", "components": [{"class": "AudioSource", "isSpatial": true,
            "nearDistance": 5, "farDistance": 50}]})");
        StartServices(LoadSceneManager + R"(, "MainThreadExecutor", "JSONSerializer", "CryptographyManager",
            "SerializationKeyBuilder", "PreferenceVersionManager", "PreferenceManager", "PoolManager",
            {"class": "DatabaseManager", "soundDatabase": {"class": "SoundDatabase", "entities": [
                {"class": "SoundInfo", "soundType": "Bang", "sourceTemplate": "/Once", "clips": ["/2.silence"]},
                {"class": "SoundInfo", "soundType": "Step", "sourceTemplate": "/Far", "clips": ["/2.silence"], "pitchVariation": 0.2},
                {"class": "SoundInfo", "soundType": "Engine", "sourceTemplate": "/Loop", "clips": ["/1.silence"]}]}},
            {"class": "SoundManager", "radioSourceTemplate": "/Once",
             "mixer": {"class": "AudioMixer",
                "groups": [{"name": "All", "parameter": "masterVol"}, {"name": "Music", "parameter": "musicVol"}, {"name": "City"}],
                "snapshots": [{"name": "Main"}, {"name": "Pause", "volumes": {"City": -80}}]},
             "stations": {"class": "RadioStationDatabase", "entities": [
                {"class": "RadioStationInfo", "stationName": "A", "audioClips": ["/200.silence", "/300.silence"]},
                {"class": "RadioStationInfo", "stationName": "B", "audioClips": ["/400.silence", "/500.silence"]}]}})");
    }

    // The sources that play now.
    std::vector<AudioSource*> Playing()
    {
        std::vector<AudioSource*> playing = Scenes::FindComponents<AudioSource>();
        std::erase_if(playing, [](const AudioSource* source) { return !source->IsPlaying(); });
        return playing;
    }

    ISoundManager& Sounds() { return Bean<ISoundManager>(); }
};
}

TEST_F(SoundManagerTest, PlaybacksEndWithTheirClipOrWhenStopped)
{
    EXPECT_EQ(Sounds().Play("None", 1.0f), -1);
    EXPECT_EQ(Sounds().Play("", 1.0f), -1);
    const int bang = Sounds().Play("Bang", Vector3{1, 2, 3}, 0.5f);
    const int engine = Sounds().Play("Engine", 1.0f);
    EXPECT_EQ(engine, bang + 1);
    ASSERT_EQ(Playing().size(), 2u);

    AudioSource& source = *Playing()[0];
    EXPECT_EQ(source.Volume(), 0.25f);
    EXPECT_EQ(source.Object().Position(), (Vector3{1, 2, 3}));

    // Sounds don't care whether the game is paused.
    Time::SetScale(0.0f);
    world.Run(2.1f);
    EXPECT_EQ(Playing().size(), 1u);
    EXPECT_FALSE(source.Object().IsActive());
    EXPECT_EQ(source.Volume(), 0.5f);

    Sounds().Stop(engine);
    Sounds().Stop(engine + 100);
    world.Run(0.1f);
    EXPECT_TRUE(Playing().empty());
}

TEST_F(SoundManagerTest, NoTwoStepsAreTheSame)
{
    for (int i = 0; i < 10; ++i)
        Sounds().Play("Step", Vector3::Zero, 1.0f);
    std::set<float> pitches;
    for (const AudioSource* source : Playing())
        pitches.insert(source->Pitch());
    EXPECT_EQ(pitches.size(), 10u);
    EXPECT_GE(*pitches.begin(), 0.8f);
    EXPECT_LE(*pitches.rbegin(), 1.2f);

    // The slowest is heard to its end too, and the sources are as before.
    world.Run(2.0f / *pitches.begin() - 0.05f);
    EXPECT_GE(Playing().size(), 1u);
    world.Run(0.2f);
    for (const AudioSource* source : Scenes::FindComponents<AudioSource>())
        EXPECT_EQ(source->Pitch(), 1.0f);
}

TEST_F(SoundManagerTest, NobodyPlaysWhatNobodyHears)
{
    EXPECT_EQ(Sounds().Play("Step", Vector3{0, 0, 51}, 1.0f), -1);
    for (int i = 0; i < 100; ++i)
        Sounds().Play("Engine", 1.0f);
    for (int i = 0; i < 100; ++i)
        Sounds().Play("Step", Vector3::Zero, 1.0f);
    EXPECT_EQ(Playing().size(), 180u) << "engines leave shots their room";
    EXPECT_NE(Sounds().Play("Engine", 1.0f), -1) << "what lasts is never left out";
}

TEST_F(SoundManagerTest, ACryStaysWhereItsBodyFell)
{
    SceneObject& body = SceneObject::Create("Body");
    Sounds().Play("Step", body, 1.0f);
    body.SetPosition({1, 0, 0});
    world.RunFrame(0.1f);
    body.SetActive(false); // and goes to the pool
    body.SetPosition({});
    world.RunFrame(0.1f);
    EXPECT_EQ(Playing().front()->Object().Position(), Vector3(1, 0, 0));
}

TEST_F(SoundManagerTest, ACrossfadeHandsOver)
{
    const int engine = Sounds().Play("Engine", 1.0f);
    const int next = Sounds().CrossfadeTo(engine, "Engine", 2.0f);
    EXPECT_EQ(Sounds().CrossfadeTo(12345, "Engine", 2.0f), -1);
    world.Run(1.0f);
    ASSERT_EQ(Playing().size(), 2u);
    EXPECT_NEAR(Playing()[0]->Volume(), 0.5f, 0.02f);
    EXPECT_NEAR(Playing()[1]->Volume(), 0.5f, 0.02f);
    world.Run(1.1f);
    ASSERT_EQ(Playing().size(), 1u);
    EXPECT_EQ(Playing()[0]->Volume(), 1.0f);
    EXPECT_EQ(Sounds().CrossfadeTo(next, "Engine", 0.0f), next + 1);
    world.Run(0.1f);
    EXPECT_EQ(Playing().size(), 1u);
}

TEST_F(SoundManagerTest, VolumesAreSavedAndHeard)
{
    AudioMixer& mixer = *Assets::FindLoaded<AudioMixer>();
    float decibels = 0.0f;
    EXPECT_EQ(Sounds().GetMusicVolume(), 0.25f);
    Sounds().SetMusicVolume(0.0f);
    ASSERT_TRUE(mixer.GetParameter("musicVol", decibels));
    EXPECT_EQ(decibels, -80.0f);
    Sounds().SetEnableSoundsStatus(false);
    mixer.GetParameter("masterVol", decibels);
    EXPECT_EQ(decibels, -80.0f);
    EXPECT_EQ(Bean<IPreferenceManager>().LoadValue("MusicVolume", 1.0f), 0.0f);
}

TEST_F(SoundManagerTest, TheCityIsSilentWhileAnythingPausesIt)
{
    struct Screen final : Component, ISoundPauseChanger
    {
    } screen;
    AudioMixer& mixer = *Assets::FindLoaded<AudioMixer>();
    const int city = mixer.FindGroup("City");
    const auto isHeard = [&]
    {
        world.Run(0.1f);
        mixer.Update(1.0f);
        return mixer.Gain(city) > 0.0f;
    };
    EXPECT_TRUE(isHeard());
    Sounds().SetPause(screen, true);
    EXPECT_FALSE(isHeard());
    Time::SetScale(0.0f);
    Sounds().SetPause(screen, false);
    EXPECT_FALSE(isHeard()) << "time stands still";
    Time::SetScale(1.0f);
    EXPECT_TRUE(isHeard());
}

TEST_F(SoundManagerTest, AStationPlaysOnWhileAnotherIsHeard)
{
    IRadioManager& radio = Bean<IRadioManager>();
    radio.SwitchStation(true);
    EXPECT_TRUE(Playing().empty());
    radio.SetActiveRadio(true);
    AudioSource& source = *Playing().at(0);
    const AudioClip* track = source.Clip();
    source.SetPosition(10.0f);

    radio.SwitchStation(true);
    world.Run(20.0f);
    radio.SwitchStation(false);
    EXPECT_EQ(source.Clip(), track);
    EXPECT_NEAR(source.Position(), 30.0f, 0.1f);

    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
    world.Run(5.0f);
    EXPECT_TRUE(Playing().empty());
    Bean<ICanvasManager>().OpenSceneView();
    EXPECT_NEAR(source.Position(), 30.0f, 0.1f);

    // Another track follows.
    source.SetPosition(track->Length() - 1.0f);
    world.Run(1.5f);
    EXPECT_NE(source.Clip(), track);
}
