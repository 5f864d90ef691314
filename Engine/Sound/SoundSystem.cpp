#include "Engine/Sound/SoundSystem.h"

#include "Engine/Log/Log.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Sound/SoundDevice.h"
#include "Engine/Time/Time.h"

namespace
{
// Below this a sound is not worth a channel.
constexpr float Inaudible = 0.002f;

std::unique_ptr<SoundDevice> device;
}

SoundSystem::SoundSystem()
{
    listener = {};
    isSuspended = false;
}

SoundSystem::~SoundSystem()
{
    sources.clear();
    CloseDevice();
}

void SoundSystem::OpenDevice(const std::string& recording)
{
    device = std::make_unique<SoundDevice>(recording);
}

void SoundSystem::CloseDevice()
{
    device.reset();
}

void SoundSystem::SetSuspended(bool suspended)
{
    isSuspended = suspended;
    if (device)
        device->SetSuspended(suspended);
}

void SoundSystem::Add(AudioSource& source)
{
    sources.push_back(&source);
}

void SoundSystem::Remove(AudioSource& source)
{
    std::erase(sources, &source);
}

void SoundSystem::Release(int& channel)
{
    if (channel >= 0 && device)
        device->Stop(channel);
    channel = -1;
}

void SoundSystem::LogBeginning(const Candidate& candidate)
{
    const AudioSource& source = *candidate.source;
    Log::Info("Sound {} begins at {:.2f}: {:.0f} dB, pitch {:.2f}, {:.0f} m away", candidate.voice->clip->FileName(),
              Time::UnscaledNow(), 20.0f * std::log10(candidate.gain), source.pitch,
              source.isSpatial ? Distance(source.Object().Position(), listener) : 0.0f);
    candidate.voice->isLogged = true;
}

void SoundSystem::LogEnd(AudioSource::Voice& voice)
{
    if (std::exchange(voice.isLogged, false))
        Log::Info("Sound {} ends at {:.2f}", voice.clip->FileName(), Time::UnscaledNow());
}

void SoundSystem::Animate(float)
{
    if (isSuspended)
        return;
    const float seconds = Time::UnscaledDelta();
    const Camera* camera = Camera::Main();
    if (camera)
        listener = camera->Object().Position();
    Advance(seconds);

    if (device && device->KeepOpen())
        for (Candidate& candidate : candidates)
            candidate.voice->channel = -1;
    const bool isDeviceOpen = device && device->IsOpen();
    if (!isDeviceOpen && !isLogged)
        return;
    ChooseAudible();
    if (!isDeviceOpen)
        return;
    if (camera)
        device->SetListener(listener, camera->Object().Forward(), camera->Object().Up());
    for (Candidate& candidate : candidates)
        Hear(candidate);
    device->Advance(seconds);
}

// All that plays is a candidate for the listener's ears.
void SoundSystem::Advance(float seconds)
{
    candidates.clear();
    mixers.clear();
    for (AudioSource* source : sources)
    {
        if (source->mixer && std::find(mixers.begin(), mixers.end(), source->mixer) == mixers.end())
            mixers.push_back(source->mixer);
        if (!source->isPaused && source->Advance(source->main, seconds))
            candidates.push_back({source, &source->main, 0.0f});
        std::erase_if(source->oneShots, [&](AudioSource::Voice& voice) { return !source->Advance(voice, seconds); });
        for (AudioSource::Voice& voice : source->oneShots)
            candidates.push_back({source, &voice, 0.0f});
    }
    for (AudioMixer* mixer : mixers)
        mixer->Update(seconds);
}

// The quietest give up their channels first. What is near is loud, and what matters has a louder source.
void SoundSystem::ChooseAudible()
{
    for (Candidate& candidate : candidates)
        candidate.gain = candidate.source->Gain() * candidate.voice->volume;
    const auto audible = std::partition(candidates.begin(), candidates.end(),
                                        [](const Candidate& candidate) { return candidate.gain > Inaudible; });
    const auto last = candidates.begin() + std::min<ptrdiff_t>(audible - candidates.begin(), SoundDevice::ChannelCount);
    if (last < audible)
        std::nth_element(candidates.begin(), last, audible,
                         [](const Candidate& a, const Candidate& b) { return a.gain > b.gain; });
    for (auto candidate = last; candidate != candidates.end(); ++candidate)
    {
        LogEnd(*candidate->voice);
        Release(candidate->voice->channel);
    }
    candidates.erase(last, candidates.end());
    for (const Candidate& candidate : candidates)
        if (isLogged && !candidate.voice->isLogged)
            LogBeginning(candidate);
}

void SoundSystem::Hear(Candidate& candidate)
{
    AudioSource& source = *candidate.source;
    AudioSource::Voice& voice = *candidate.voice;
    const bool isLooping = &voice == &source.main && source.isLooping;
    if (voice.channel < 0 || !device->IsPlaying(voice.channel))
        voice.channel = device->Start(*voice.clip, voice.position, isLooping);
    if (voice.channel >= 0)
        device->Set(voice.channel, {candidate.gain, source.pitch, source.isSpatial, source.Object().Position()});
}
