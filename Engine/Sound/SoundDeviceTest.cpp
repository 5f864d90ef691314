#include "Engine/Sound/AudioSource.h"
#include "Engine/Sound/SoundSystem.h"
#include "Engine/Testing/WorldTest.h"

#include <filesystem>
#include <fstream>
#include <unistd.h>

// Listens to a recording, which takes the place of the speakers.
class SoundDeviceTest : public WorldTest
{
protected:
    SoundDeviceTest()
    {
        std::filesystem::create_directories(folder);
        SoundSystem::OpenDevice(folder / "Heard.wav");
    }
    ~SoundDeviceTest() override { std::filesystem::remove_all(folder); }

    // A square wave of 400 Hz at half the full strength, in an .au file, whose head is the simplest.
    AudioClip& Tone(int seconds)
    {
        constexpr int rate = 8000;
        std::ofstream file(folder / "Tone.au", std::ios::binary);
        for (const int word : {0x2e736e64, 24, seconds * rate, 2, rate, 1}) // mark, start, size, 8 bits, rate, mono
            for (const int shift : {24, 16, 8, 0})
                file.put(static_cast<char>(word >> shift));
        for (int i = 0; i < seconds * rate; ++i)
            file.put(static_cast<char>(i % 20 < 10 ? 64 : -64));
        return Assets::Add(std::make_unique<AudioClip>(folder / "Tone.au", 1, rate, seconds * rate));
    }

    AudioSource& Bell(const Vector3& position)
    {
        SceneObject& bell = *LoadScene(R"({"objects": [{"name": "Eye", "tag": "MainCamera", "Camera": {}},
            {"name": "Bell", "AudioSource": {"isSpatial": true, "nearDistance": 10, "farDistance": 1000}}]})")
                                 .Find("Bell");
        bell.SetPosition(position);
        return *bell.Get<AudioSource>();
    }

    // The mean strength left (x) and right (y) for a tenth of a second. Ends the recording.
    Vector2 HeardAt(double seconds)
    {
        constexpr int rate = 44100;
        SoundSystem::CloseDevice();
        const std::vector<int16_t> samples =
            ClipReader({folder / "Heard.wav", 2, rate, 0}, seconds).Read(rate / 10, false);
        EXPECT_EQ(samples.size(), 2u * rate / 10) << seconds;
        Vector2 sum;
        for (size_t i = 0; i < samples.size(); ++i)
            (i % 2 ? sum.y : sum.x) += static_cast<float>(std::abs(samples[i]));
        return sum / (32768.0f * rate / 10);
    }

    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("sound-" + std::to_string(getpid()));
};

TEST_F(SoundDeviceTest, ASoundIsHeardFromItsSideUntilItEnds)
{
    Bell({5, 0, 0}).PlayOneShot(Tone(1));
    world.Run(1.5f);
    const Vector2 heard = HeardAt(0.5);
    EXPECT_GT(heard.y, 0.2f);
    EXPECT_LT(heard.x, 0.5f * heard.y);
    EXPECT_LT(HeardAt(1.2).y, 0.001f);
}

TEST_F(SoundDeviceTest, ALongClipGoesRoundWithoutAGapUntilItIsStopped)
{
    AudioSource& bell = Bell({0, 0, 5});
    bell.SetClip(&Tone(6));
    bell.SetLooping(true);
    bell.Play();
    world.Run(8.0f);
    bell.Stop();
    world.Run(0.5f);
    const float strength = HeardAt(0.5).x;
    EXPECT_GT(strength, 0.1f);
    for (double time = 0.6; time < 7.8; time += 0.1)
        EXPECT_NEAR(HeardAt(time).x, strength, 0.02f) << time;
    EXPECT_LT(HeardAt(8.2).x, 0.001f);
}

TEST_F(SoundDeviceTest, ASoundMayBeLouderThanItsClip)
{
    AudioSource& bell = Bell({0, 0, 5});
    bell.PlayOneShot(Tone(1), 0.8f);
    world.Run(1.5f);
    bell.PlayOneShot(Tone(1), 1.6f);
    world.Run(1.5f);
    EXPECT_NEAR(HeardAt(2.0).x, 2.0f * HeardAt(0.5).x, 0.02f);
}

TEST_F(SoundDeviceTest, ASlowFrameDoesNotCutOffTheBeginning)
{
    Bell({0, 0, 5}).PlayOneShot(Tone(1));
    for (int i = 0; i < 6; ++i)
        world.RunFrame(0.25f);
    EXPECT_GT(HeardAt(0.85).x, 0.1f) << "all of it is heard";
    EXPECT_LT(HeardAt(1.2).x, 0.001f);
}
