#include "Engine/Sound/AudioSource.h"
#include "Engine/Testing/WorldTest.h"

namespace
{
class SoundTest : public WorldTest
{
protected:
    // Two seconds.
    AudioClip& clip = Assets::Add(std::make_unique<AudioClip>("", 1, 1000, 2000));
    Scene& scene = LoadScene(R"({"objects": [{"name": "Radio", "components": [{"class": "AudioSource", "group": "Music",
        "mixer": {"class": "AudioMixer",
            "groups": [{"name": "All", "parameter": "masterVol"},
                       {"name": "Game", "above": "All"}, {"name": "Music", "above": "Game", "parameter": "musicVol"}],
            "snapshots": [{"name": "Main"}, {"name": "Pause", "volumes": {"Game": -80}}]}}]}]})");
    AudioSource& source = *scene.Find("Radio")->Get<AudioSource>();
    AudioMixer& mixer = *Assets::FindLoaded<AudioMixer>();
};
}

TEST_F(SoundTest, PlaysAsLongAsTheClipWithoutADevice)
{
    source.SetClip(&clip);
    source.Play();
    world.RunFrame(0.0f); // begins
    world.Run(1.0f);
    source.Pause();
    EXPECT_FALSE(source.IsPlaying());
    world.Run(5.0f);
    EXPECT_NEAR(source.Position(), 1.0f, 0.01f);
    source.Resume();
    source.SetPitch(2.0f);
    world.Run(0.4f);
    EXPECT_TRUE(source.IsPlaying());
    world.Run(0.2f);
    EXPECT_FALSE(source.IsPlaying());

    source.SetLooping(true);
    source.Play();
    world.RunFrame(0.0f);
    world.Run(1.25f);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_NEAR(source.Position(), 0.5f, 0.02f);
    source.Object().SetActive(false);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, FadesWithDistance)
{
    const AudioSource& far = *LoadScene(R"({"objects": [{"name": "Bell", "components": [
        {"class": "AudioSource", "isSpatial": true, "nearDistance": 10, "farDistance": 110}]}]})")
                                  .Find("Bell")
                                  ->Get<AudioSource>();
    constexpr std::pair<float, float> cases[] = {{5, 1.0f},     {10, 1.0f},  {20, 0.45f},
                                                 {60, 0.0833f}, {110, 0.0f}, {200, 0.0f}};
    for (const auto& [distance, gain] : cases)
    {
        far.Object().SetPosition({0, 0, distance});
        EXPECT_NEAR(far.Gain(), gain, 0.001f) << distance;
    }
}

TEST_F(SoundTest, VolumesOfTheGameGoBeforeSnapshots)
{
    mixer.SetParameter("musicVol", -6.0206f);
    EXPECT_NEAR(source.Gain(), 0.5f, 0.001f);
    mixer.TransitionTo(*mixer.FindSnapshot("Pause"), 0.1f);
    world.Run(0.2f);
    EXPECT_EQ(source.Gain(), 0.0f);
    mixer.TransitionTo(*mixer.FindSnapshot("Main"), 0.1f);
    world.Run(0.2f);
    EXPECT_NEAR(source.Gain(), 0.5f, 0.001f);
    EXPECT_FALSE(mixer.SetParameter("bassVol", 0.0f));
}
