#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Vector.h"

#include <string_view>

class SceneObject;

// Marks what pauses sounds.
class ISoundPauseChanger : public virtual Tracked
{
};

// Plays sounds by their keys, such as "UI/ButtonClick". "None" and an empty key play nothing.
// Play returns the ID of the playback, -1 for none. IDs of what no longer plays are ignored everywhere.
class ISoundManager : public virtual IPostResolved
{
public:
    virtual void PlayOneShotUI(std::string_view type) = 0;

    virtual int Play(std::string_view type, float volumeScale) = 0;
    virtual int Play(std::string_view type, const Vector3& position, float volumeScale) = 0;

    // Follows the object.
    virtual int Play(std::string_view type, SceneObject& targetTransform, float volumeScale) = 0;

    // Fades one sound out and the next one in, in seconds of real time.
    virtual int CrossfadeTo(int playbackId, std::string_view type, float time) = 0;
    virtual void Stop(int playbackId) = 0;

    virtual void SetPitch(int playbackId, float pitch) = 0;
    virtual void SetVolume(int playbackId, float volume) = 0;

    // Sounds stand still as long as somebody wants them to.
    virtual void SetPause(ISoundPauseChanger& pauseChanger, bool isPaused) = 0;

    // 0 to 1, and saved.
    virtual float GetMusicVolume() const = 0;
    virtual float GetSoundVolume() const = 0;
    virtual float GetRadioVolume() const = 0;
    virtual float GetVoicesVolume() const = 0;
    virtual float GetEffectVolume() const = 0;
    virtual bool GetEnableSoundStatus() const = 0;
    virtual void SetMusicVolume(float volume) = 0;
    virtual void SetSoundVolume(float volume) = 0;
    virtual void SetRadioVolume(float volume) = 0;
    virtual void SetVoicesVolume(float volume) = 0;
    virtual void SetEffectVolume(float volume) = 0;
    virtual void SetEnableSoundsStatus(bool status) = 0;
};
