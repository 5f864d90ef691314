#include "Engine/Sound/AudioClip.h"

#include "Engine/Data/AssetCheck.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Log/Log.h"

#include <sndfile.h>

#include <algorithm>

namespace
{
// Whether the last page of an .ogg file is all there and says that it is the last.
bool HasLastPage(const std::string& ogg)
{
    constexpr size_t headerSize = 27;
    const size_t start = ogg.rfind("OggS");
    if (start == std::string::npos || ogg.size() < start + headerSize)
        return false;
    const std::string page = ogg.substr(start);
    const bool isLast = page[5] & 4;
    const auto pieces = static_cast<uint8_t>(page[26]);
    size_t size = headerSize + pieces;
    for (const char pieceSize : page.substr(headerSize, pieces))
        size += static_cast<uint8_t>(pieceSize);
    return isLast && size <= page.size();
}

// Of what is cut off the library tells an endless length, or a wrong one, or that of what is left of an .ogg file.
bool IsWhole(const std::string& name, SNDFILE* file, const SF_INFO& info)
{
    if (!AssetChecks::areThorough || info.frames == SF_COUNT_MAX)
        return info.frames < SF_COUNT_MAX;
    if ((info.format & SF_FORMAT_TYPEMASK) == SF_FORMAT_OGG && !HasLastPage(ContentFiles::Read(name)))
        return false;
    constexpr int block = 4096;
    std::vector<float> samples(size_t(block) * info.channels);
    sf_count_t frames = 0;
    while (const sf_count_t read = sf_readf_float(file, samples.data(), block))
        frames += read;
    return frames == info.frames;
}

std::unique_ptr<Asset> LoadClip(const std::string& name)
{
    const std::string path = ContentFiles::PathOf(name);
    SF_INFO info{};
    SNDFILE* file = sf_open(path.c_str(), SFM_READ, &info);
    const bool isSound = file && info.samplerate > 0 && (info.channels == 1 || info.channels == 2);
    const bool isWhole = isSound && info.frames > 0 && IsWhole(name, file, info);
    if (file)
        sf_close(file);
    if (isWhole)
        return std::make_unique<AudioClip>(path, info.channels, info.samplerate, info.frames);

    // Whoever plays it goes on, with a moment of silence.
    Log::Error("{}: {}", name, isSound ? "is cut off or empty" : "is not a sound with one or two channels");
    return std::make_unique<AudioClip>("", 1, 8000, 800);
}

const AssetFiles wavFiles{".wav", LoadClip};
const AssetFiles oggFiles{".ogg", LoadClip};
const AssetFiles flacFiles{".flac", LoadClip};

SNDFILE* Handle(void* file)
{
    return static_cast<SNDFILE*>(file);
}
}

ClipReader::ClipReader(const AudioClip& clip, double startSeconds) : channels(clip.Channels())
{
    SF_INFO info{};
    file = clip.File().empty() ? nullptr : sf_open(clip.File().c_str(), SFM_READ, &info);
    if (file && startSeconds > 0.0)
        sf_seek(Handle(file), static_cast<sf_count_t>(startSeconds * clip.Rate()), SEEK_SET);
}

ClipReader::~ClipReader()
{
    if (file)
        sf_close(Handle(file));
}

std::vector<int16_t> ClipReader::Read(int64_t frames, bool isLooping)
{
    // Asked for whole numbers, the library leaves those of a file of floats between -1 and 1: silence.
    std::vector<float> samples(frames * channels);
    int64_t read = 0;
    bool wasAtStart = false;
    while (file && read < frames)
    {
        const int64_t now = sf_readf_float(Handle(file), samples.data() + read * channels, frames - read);
        read += now;
        if (read == frames || !isLooping || (now == 0 && wasAtStart))
            break;
        wasAtStart = true;
        sf_seek(Handle(file), 0, SEEK_SET);
    }
    std::vector<int16_t> whole(read * channels);
    for (size_t i = 0; i < whole.size(); ++i)
        whole[i] = static_cast<int16_t>(std::clamp(samples[i], -1.0f, 1.0f) * 32767.0f);
    return whole;
}
