#include "Engine/Sound/SoundDevice.h"

#include "Engine/Log/Log.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <array>
#include <sndfile.h>
#include <unordered_map>

namespace
{
// Longer clips are read piece by piece while they play.
constexpr float LongestWholeClip = 5.0f;
constexpr int PieceCount = 4;
constexpr float PieceLength = 0.5f;

// Frames between two looks for a device that was lost.
constexpr int FramesToNextTry = 120;
constexpr int MostFramesToNextTry = 200'000; // an hour

constexpr int RecordingRate = 44100;

// What is cut off in the middle of a wave clicks. So it keeps its channel a moment longer and fades, while another may
// take its place.
constexpr float FadeTime = 0.05f; // seconds
constexpr int AllChannels = 2 * SoundDevice::ChannelCount;

// By itself the library plays nothing louder than its clip.
constexpr float MaxGain = 16.0f;

ALenum FormatOf(const AudioClip& clip)
{
    return clip.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16;
}

void Fill(ALuint buffer, const AudioClip& clip, const std::vector<int16_t>& samples)
{
    alBufferData(buffer, FormatOf(clip), samples.data(), static_cast<ALsizei>(samples.size() * 2), clip.Rate());
}
}

struct SoundDevice::Channel
{
    ALuint source = 0;
    const AudioClip* clip = nullptr; // while it is in use
    bool isLooping = false;
    float timeLeft = 0.0f;              // seconds, once it was stopped
    std::unique_ptr<ClipReader> reader; // of a long clip
    std::array<ALuint, PieceCount> pieces{};
};

struct SoundDevice::Data
{
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    std::array<Channel, AllChannels> channels;
    std::unordered_map<const AudioClip*, ALuint> wholeClips;
    int framesToNextTry = 0;
    int pause = FramesToNextTry; // grows where there is no device: the library complains at each try

    SNDFILE* recording = nullptr;
    double unrecorded = 0.0; // seconds
};

SoundDevice::SoundDevice(const std::string& recording) : data(std::make_unique<Data>())
{
    SF_INFO format{.samplerate = RecordingRate, .channels = 2, .format = SF_FORMAT_WAV | SF_FORMAT_FLOAT};
    if (!recording.empty() && !(data->recording = sf_open(recording.c_str(), SFM_WRITE, &format)))
        Log::Error("{}: can't be written", recording);
    Open();
    if (!IsOpen())
        Log::Warning("There is no sound device; the game is silent");
}

SoundDevice::~SoundDevice()
{
    Close();
    if (data->recording)
        sf_close(data->recording);
}

bool SoundDevice::IsOpen() const
{
    return data->context;
}

void SoundDevice::Open()
{
    if (data->recording)
    {
        const auto open =
            reinterpret_cast<LPALCLOOPBACKOPENDEVICESOFT>(alcGetProcAddress(nullptr, "alcLoopbackOpenDeviceSOFT"));
        const ALCint format[] = {ALC_FREQUENCY,
                                 RecordingRate,
                                 ALC_FORMAT_CHANNELS_SOFT,
                                 ALC_STEREO_SOFT,
                                 ALC_FORMAT_TYPE_SOFT,
                                 ALC_FLOAT_SOFT,
                                 ALC_OUTPUT_LIMITER_SOFT,
                                 ALC_TRUE,
                                 0};
        data->device = open(nullptr);
        data->context = alcCreateContext(data->device, format);
    }
    else
    {
        // Explosions beside gunfire get quieter together, where they would be cut off.
        const ALCint format[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
        data->device = alcOpenDevice(nullptr);
        data->context = data->device ? alcCreateContext(data->device, format) : nullptr;
    }
    if (!data->context)
        return Close();
    alcMakeContextCurrent(data->context);

    // Sources work out how loud they are by distance themselves.
    alDistanceModel(AL_NONE);
    for (Channel& channel : data->channels)
    {
        alGenSources(1, &channel.source);
        alSourcef(channel.source, AL_MAX_GAIN, MaxGain);
    }
}

void SoundDevice::Close()
{
    if (data->context)
    {
        for (Channel& channel : data->channels)
        {
            End(channel);
            alDeleteSources(1, &channel.source);
        }
        for (const auto& [clip, buffer] : data->wholeClips)
            alDeleteBuffers(1, &buffer);
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(data->context);
    }
    if (data->device)
        alcCloseDevice(data->device);
    data->wholeClips.clear();
    data->context = nullptr;
    data->device = nullptr;
}

void SoundDevice::SetListener(const Vector3& position, const Vector3& forward, const Vector3& up)
{
    // The library's z points to the listener's back.
    const float orientation[] = {forward.x, forward.y, -forward.z, up.x, up.y, -up.z};
    alListener3f(AL_POSITION, position.x, position.y, -position.z);
    alListenerfv(AL_ORIENTATION, orientation);
}

void SoundDevice::SetSuspended(bool suspended)
{
    if (!IsOpen() || !alcIsExtensionPresent(data->device, "ALC_SOFT_pause_device"))
        return;
    using Operation = void (*)(ALCdevice*);
    const char* name = suspended ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT";
    reinterpret_cast<Operation>(alcGetProcAddress(data->device, name))(data->device);
}

int SoundDevice::Start(const AudioClip& clip, double position, bool isLooping)
{
    int index = 0;
    while (index < AllChannels && data->channels[index].clip)
        ++index;
    if (index == AllChannels || clip.File().empty())
        return -1;

    Channel& channel = data->channels[index];
    channel.clip = &clip;
    channel.isLooping = isLooping;
    channel.timeLeft = INFINITY;
    if (clip.Length() > LongestWholeClip)
    {
        channel.reader = std::make_unique<ClipReader>(clip, position);
        alGenBuffers(PieceCount, channel.pieces.data());
        for (const ALuint piece : channel.pieces)
        {
            Fill(piece, clip, channel.reader->Read(static_cast<int64_t>(PieceLength * clip.Rate()), isLooping));
            alSourceQueueBuffers(channel.source, 1, &piece);
        }
        alSourcei(channel.source, AL_LOOPING, AL_FALSE);
        if (position > 0.0) // the library fades in what begins behind the start of its data
            alSourcei(channel.source, AL_SAMPLE_OFFSET, 1);
    }
    else
    {
        ALuint& whole = data->wholeClips[&clip];
        if (!whole)
        {
            alGenBuffers(1, &whole);
            Fill(whole, clip, ClipReader(clip, 0.0).Read(clip.Frames(), false));
        }
        alSourcei(channel.source, AL_BUFFER, static_cast<ALint>(whole));
        alSourcei(channel.source, AL_LOOPING, isLooping);
        alSourcef(channel.source, AL_SEC_OFFSET, static_cast<float>(position));
    }
    alSourcePlay(channel.source);
    return index;
}

void SoundDevice::Set(int index, const Values& values)
{
    const ALuint source = data->channels[index].source;
    const Vector3 position = values.isSpatial ? values.position : Vector3::Zero;
    alSourcei(source, AL_SOURCE_RELATIVE, !values.isSpatial);
    alSource3f(source, AL_POSITION, position.x, position.y, -position.z);
    alSourcef(source, AL_GAIN, values.gain);
    alSourcef(source, AL_PITCH, values.pitch);
}

bool SoundDevice::IsPlaying(int index) const
{
    return data->channels[index].clip;
}

void SoundDevice::Stop(int index)
{
    Channel& channel = data->channels[index];
    alSourcef(channel.source, AL_GAIN, 0.0f);
    channel.timeLeft = FadeTime;
}

void SoundDevice::End(Channel& channel)
{
    if (!channel.clip)
        return;
    alSourceStop(channel.source);
    alSourcei(channel.source, AL_BUFFER, 0);
    if (channel.reader)
        alDeleteBuffers(PieceCount, channel.pieces.data());
    channel.reader.reset();
    channel.clip = nullptr;
}

void SoundDevice::Feed(Channel& channel)
{
    ALint played = 0;
    alGetSourcei(channel.source, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0; --played)
    {
        ALuint piece = 0;
        alSourceUnqueueBuffers(channel.source, 1, &piece);
        const auto samples =
            channel.reader->Read(static_cast<int64_t>(PieceLength * channel.clip->Rate()), channel.isLooping);
        if (samples.empty())
            continue;
        Fill(piece, *channel.clip, samples);
        alSourceQueueBuffers(channel.source, 1, &piece);
    }

    // After a very long frame the queue has run dry.
    ALint state = 0, queued = 0;
    alGetSourcei(channel.source, AL_SOURCE_STATE, &state);
    alGetSourcei(channel.source, AL_BUFFERS_QUEUED, &queued);
    if (state == AL_STOPPED && queued > 0)
        alSourcePlay(channel.source);
}

void SoundDevice::Advance(float seconds)
{
    for (Channel& channel : data->channels)
    {
        if (channel.timeLeft <= 0.0f)
            End(channel);
        channel.timeLeft -= seconds;
        if (channel.reader)
            Feed(channel);
    }
    if (data->recording)
        Record(seconds);
}

void SoundDevice::Record(float seconds)
{
    data->unrecorded += seconds;
    const auto frames = static_cast<int>(data->unrecorded * RecordingRate);
    data->unrecorded -= static_cast<double>(frames) / RecordingRate;
    std::vector<float> samples(frames * 2);
    const auto render = reinterpret_cast<LPALCRENDERSAMPLESSOFT>(alcGetProcAddress(nullptr, "alcRenderSamplesSOFT"));
    render(data->device, samples.data(), frames);
    sf_writef_float(data->recording, samples.data(), frames);
}

bool SoundDevice::KeepOpen()
{
    if (--data->framesToNextTry > 0)
        return false;
    data->framesToNextTry = data->pause;
    ALCint isConnected = IsOpen();
    if (IsOpen() && alcIsExtensionPresent(data->device, "ALC_EXT_disconnect"))
        alcGetIntegerv(data->device, ALC_CONNECTED, 1, &isConnected);
    if (isConnected)
        return false;
    Close();
    Open();
    data->pause = IsOpen() ? FramesToNextTry : std::min(data->pause * 4, MostFramesToNextTry);
    return true;
}
