#pragma once

#include "Global/Sound/ISoundManager.h"

#include <string>
#include <vector>

// Notes the keys of the sounds that play.
class SilentSounds final : public ISoundManager
{
public:
    std::vector<std::string> played;

    void PostResolved() override {}
    void PlayOneShotUI(std::string_view type) override { Note(type); }
    int Play(std::string_view type, float) override { return Note(type); }
    int Play(std::string_view type, const Vector3&, float) override { return Note(type); }
    int Play(std::string_view type, SceneObject&, float) override { return Note(type); }
    int CrossfadeTo(int, std::string_view type, float) override { return Note(type); }
    void Stop(int) override {}
    void SetPitch(int, float) override {}
    void SetVolume(int, float) override {}
    void SetPause(ISoundPauseChanger&, bool) override {}
    float GetMusicVolume() const override { return 1.0f; }
    float GetSoundVolume() const override { return 1.0f; }
    float GetRadioVolume() const override { return 1.0f; }
    float GetVoicesVolume() const override { return 1.0f; }
    float GetEffectVolume() const override { return 1.0f; }
    bool GetEnableSoundStatus() const override { return true; }
    void SetMusicVolume(float) override {}
    void SetSoundVolume(float) override {}
    void SetRadioVolume(float) override {}
    void SetVoicesVolume(float) override {}
    void SetEffectVolume(float) override {}
    void SetEnableSoundsStatus(bool) override {}

private:
    int Note(std::string_view type)
    {
        played.emplace_back(type);
        return static_cast<int>(played.size());
    }
};
