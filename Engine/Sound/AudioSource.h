#pragma once

#include "Engine/Objects/SceneObject.h"
#include "Engine/Sound/AudioClip.h"
#include "Engine/Sound/AudioMixer.h"

// Plays clips from where its object is. How long a clip takes does not depend on there being a sound device.
class AudioSource final : public Component
{
public:
    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

    void SetClip(AudioClip* newClip);
    AudioClip* Clip() const { return clip; }

    // From the start.
    void Play();
    void Stop();

    // A paused source goes on from where it was.
    void Pause();
    void Resume();
    bool IsPlaying() const { return main.isPlaying && !isPaused; }

    // Seconds since the start of the clip.
    float Position() const { return static_cast<float>(main.position); }
    void SetPosition(float seconds);

    // On top of what is playing.
    void PlayOneShot(AudioClip& sound, float volumeScale = 1.0f);

    // 0..1
    float Volume() const { return volume; }
    void SetVolume(float newVolume) { volume = Clamp01(newVolume); }

    // 1 is the clip's own speed.
    float Pitch() const { return pitch; }
    void SetPitch(float newPitch) { pitch = std::max(newPitch, 0.01f); }

    bool IsLooping() const { return isLooping; }
    void SetLooping(bool loop) { isLooping = loop; }

    // How loud it is where it is played, from 0.
    float Gain() const;

    // Whether a sound at this place would be heard now.
    bool Reaches(const Vector3& place) const;

private:
    friend class SoundSystem;

    struct Voice
    {
        AudioClip* clip = nullptr;
        double position = 0.0;
        float volume = 1.0f;
        bool isPlaying = false;
        bool hasBegun = false; // its first frame is heard from the start
        int channel = -1; // of the device, while it is heard
        bool isLogged = false;
    };

    bool Advance(Voice& voice, float seconds);
    void Silence(Voice& voice);

    AudioClip* clip = nullptr;
    AudioMixer* mixer = nullptr;
    std::string group;
    float volume = 1.0f;
    float pitch = 1.0f;
    bool isLooping = false;
    bool playsAtOnce = false;  // when it is switched on
    bool isSpatial = false;    // heard from its place; else the same everywhere
    float nearDistance = 2.0f; // full volume up to here, half at twice as far, and so on; metres
    float farDistance = 60.0f; // silent from here, metres

    Voice main;
    std::vector<Voice> oneShots;
    bool isPaused = false;
    int mixerGroup = -1;
};
