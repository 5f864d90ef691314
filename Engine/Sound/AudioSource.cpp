#include "Engine/Sound/AudioSource.h"

#include "Engine/Sound/SoundSystem.h"

static const ComponentClass<AudioSource> componentClass{"AudioSource"};

void AudioSource::Describe(Fields& fields)
{
    fields("clip", clip)("mixer", mixer)("group", group)("volume", volume)("pitch", pitch)("isLooping", isLooping);
    fields("playsAtOnce", playsAtOnce)("isSpatial", isSpatial);
    fields("nearDistance", nearDistance)("farDistance", farDistance);
}

void AudioSource::SwitchedOn()
{
    mixerGroup = mixer ? mixer->FindGroup(group) : -1;
    SoundSystem::Add(*this);
    if (playsAtOnce)
        Play();
}

void AudioSource::SwitchedOff()
{
    Stop();
    for (Voice& voice : oneShots)
        Silence(voice);
    oneShots.clear();
    SoundSystem::Remove(*this);
}

void AudioSource::Silence(Voice& voice)
{
    voice.isPlaying = false;
    SoundSystem::LogEnd(voice);
    SoundSystem::Release(voice.channel);
}

void AudioSource::SetClip(AudioClip* newClip)
{
    if (newClip == clip)
        return;
    Stop();
    clip = newClip;
}

void AudioSource::Play()
{
    Stop();
    main.clip = clip;
    main.isPlaying = clip && IsActiveAndEnabled();
    main.hasBegun = false;
}

void AudioSource::Stop()
{
    Silence(main);
    main.position = 0.0;
    isPaused = false;
}

void AudioSource::Pause()
{
    isPaused = true;
    SoundSystem::Release(main.channel);
}

void AudioSource::Resume()
{
    isPaused = false;
}

void AudioSource::SetPosition(float seconds)
{
    main.position = clip ? std::clamp(seconds, 0.0f, clip->Length()) : 0.0f;
    SoundSystem::Release(main.channel);
}

void AudioSource::PlayOneShot(AudioClip& sound, float volumeScale)
{
    if (IsActiveAndEnabled())
        oneShots.push_back({&sound, 0.0, volumeScale, true});
}

float AudioSource::Gain() const
{
    float gain = volume * (mixer ? mixer->Gain(mixerGroup) : 1.0f);
    if (isSpatial)
    {
        const float distance = Distance(Object().Position(), SoundSystem::ListenerPosition());
        gain *=
            nearDistance / std::max(nearDistance, distance) * (1.0f - InverseLerp(nearDistance, farDistance, distance));
    }
    return gain;
}

bool AudioSource::Reaches(const Vector3& place) const
{
    return !isSpatial || SquaredDistance(place, SoundSystem::ListenerPosition()) < farDistance * farDistance;
}

bool AudioSource::Advance(Voice& voice, float seconds)
{
    if (!voice.isPlaying)
        return false;
    if (!std::exchange(voice.hasBegun, true))
        return true;
    const double length = voice.clip->Length();
    voice.position += static_cast<double>(seconds) * pitch;
    if (voice.position < length)
        return true;
    if (&voice == &main && isLooping)
    {
        voice.position = std::fmod(voice.position, length);
        return true;
    }
    Silence(voice);
    voice.position = 0.0;
    return false;
}
