#pragma once

#include <algorithm>
#include <cmath>
#include <string_view>

#include "Engine/Maths/Scalar.h"
#include "Global/Sound/ISoundManager.h"

// The engine of a car with an AI driver: it hums while the car stands, and rises and falls with each gear.
namespace TrafficUtils
{
inline float EnginePitch(float speed)
{
    constexpr float gearLength = 7.0f;  // metres a second from one gear to the next
    constexpr float shiftBegins = 0.9f; // a share of a gear
    const float gear = std::floor(speed / gearLength);
    const float part = speed / gearLength - gear;
    const float low = gear == 0.0f ? 0.55f : 0.85f;
    return part < shiftBegins ? Lerp(low, 1.25f, part / shiftBegins)
                              : Lerp(1.25f, 0.85f, (part - shiftBegins) / (1.0f - shiftBegins));
}

inline void SoundProcess(ISoundManager& soundManager, int playbackId, float speed)
{
    if (playbackId == -1)
        return;
    soundManager.SetPitch(playbackId, EnginePitch(speed));
    soundManager.SetVolume(playbackId, Lerp(0.3f, 0.7f, speed / 10.0f));
}

inline int PlayEngineSound(ISoundManager& soundManager, std::string_view sound, SceneObject& object, float speed)
{
    const int playbackId = soundManager.Play(sound, object, 1.0f);
    SoundProcess(soundManager, playbackId, speed);
    return playbackId;
}
}

// The rotor of a helicopter. It begins in silence.
namespace HelicopterUtils
{
inline int PlayBladeSound(ISoundManager& soundManager, std::string_view sound, SceneObject& object)
{
    const int playbackId = soundManager.Play(sound, object, 1.0f);
    soundManager.SetVolume(playbackId, 1.0f);
    soundManager.SetPitch(playbackId, 0.0f);
    return playbackId;
}

inline void SoundProcess(ISoundManager& soundManager, int playbackId, float engineForce)
{
    soundManager.SetPitch(playbackId, std::clamp(engineForce * 0.1f, 0.0f, 1.2f));
}
}

namespace AircraftUtils
{
using HelicopterUtils::PlayBladeSound;

inline void SoundProcess(ISoundManager& soundManager, int playbackId, float pitch)
{
    soundManager.SetPitch(playbackId, std::clamp(pitch, 0.5f, 1.2f));
}
}
