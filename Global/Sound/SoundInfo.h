#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"
#include "Engine/Sound/AudioSource.h"

// What plays under a sound key.
class SoundInfo final : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return soundType; }

    // Any of its clips.
    AudioClip& GetRandomClip() const;

    // By which the pitch of one playback is multiplied, so that no two steps or shots are the same.
    float GetRandomPitch() const;

    // Where a loop begins, in seconds, so that two of them don't beat against each other.
    static float GetRandomStart(const AudioClip& clip);

    const AudioSource& GetSourceTemplate() const { return *sourceTemplate; }

    void Describe(Fields& fields) override;
    void Loaded() override;

private:
    std::string soundType;
    Ref<AudioSource> sourceTemplate; // how it is heard: group, loop, distances, usual volume and pitch
    std::vector<AudioClip*> clips;   // at least one
    float pitchVariation = 0.0f;     // 0.1 for a tenth up or down
};
