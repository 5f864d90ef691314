#pragma once

#include "Engine/Sound/AudioClip.h"

#include <memory>

// The speakers, with a limited number of channels, or a recording of what they would play. A lost device is looked for
// again.
class SoundDevice
{
public:
    static constexpr int ChannelCount = 32;

    struct Values
    {
        float gain = 1.0f;
        float pitch = 1.0f;
        bool isSpatial = false;
        Vector3 position;
    };

    // A recording is a .wav file; none for the speakers.
    explicit SoundDevice(const std::string& recording = {});
    ~SoundDevice();

    bool IsOpen() const;

    // Looks every other second whether the device is still there. Once a frame. True when it was opened anew, with all
    // channels free.
    bool KeepOpen();
    void SetListener(const Vector3& position, const Vector3& forward, const Vector3& up);
    void SetSuspended(bool suspended);

    // Returns the channel, or -1 when none is free.
    int Start(const AudioClip& clip, double position, bool isLooping);
    void Set(int channel, const Values& values);
    bool IsPlaying(int channel) const;
    void Stop(int channel);

    // Once a frame, which took so many seconds.
    void Advance(float seconds);

private:
    struct Channel;
    struct Data;

    void Open();
    void Close();
    static void End(Channel& channel);
    void Feed(Channel& channel);
    void Record(float seconds);

    std::unique_ptr<Data> data;
};
