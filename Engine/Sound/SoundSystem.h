#pragma once

#include "Engine/Sound/AudioSource.h"
#include "Engine/World.h"

#include <vector>

// Moves all sounds on and lets the loudest of them be heard. Sounds are heard from the main camera.
class SoundSystem final : public EngineSystem
{
public:
    SoundSystem();
    ~SoundSystem() override;

    // A line in the log for every sound that begins or ends to be heard, with a device or without.
    static inline bool isLogged = false;

    // Without this there is silence, and nothing else changes. A recording, a .wav file, takes the place of the
    // speakers.
    static void OpenDevice(const std::string& recording = {});
    static void CloseDevice();

    // While the program is in the background.
    static void SetSuspended(bool suspended);

    static const Vector3& ListenerPosition() { return listener; }

    void Animate(float delta) override;

private:
    friend class AudioSource;

    struct Candidate
    {
        AudioSource* source;
        AudioSource::Voice* voice;
        float gain;
    };

    static void Add(AudioSource& source);
    static void Remove(AudioSource& source);
    static void Release(int& channel);
    static void LogBeginning(const Candidate& candidate);
    static void LogEnd(AudioSource::Voice& voice);

    void Advance(float seconds);
    void ChooseAudible();
    void Hear(Candidate& candidate);

    static inline std::vector<AudioSource*> sources;
    static inline Vector3 listener;
    static inline bool isSuspended = false;

    std::vector<Candidate> candidates; // those who are heard, in the end
    std::vector<AudioMixer*> mixers;
};
