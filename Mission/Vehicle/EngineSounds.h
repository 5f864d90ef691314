#pragma once

#include <algorithm>
#include <string_view>

#include "Global/Sound/ISoundManager.h"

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
