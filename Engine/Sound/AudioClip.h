#pragma once

#include "Engine/Data/Assets.h"

#include <cstdint>
#include <vector>

// A recorded sound: a .wav, .ogg or .flac file, mono where it is heard from a place.
class AudioClip final : public Asset
{
public:
    AudioClip(std::string file, int channels, int rate, int64_t frames)
        : file(std::move(file)), channels(channels), rate(rate), frames(frames)
    {
    }

    // In seconds.
    float Length() const { return static_cast<float>(static_cast<double>(frames) / rate); }

    const std::string& File() const { return file; }
    int Channels() const { return channels; }
    int Rate() const { return rate; }
    int64_t Frames() const { return frames; }

private:
    std::string file;
    int channels;
    int rate;
    int64_t frames; // one sample for each channel
};

// Reads a clip piece by piece.
class ClipReader
{
public:
    ClipReader(const AudioClip& clip, double startSeconds);
    ~ClipReader();
    ClipReader(const ClipReader&) = delete;

    // Up to so many frames, interleaved; fewer only at the end of a clip that does not loop.
    std::vector<int16_t> Read(int64_t frames, bool isLooping);

private:
    void* file;
    int channels;
};
