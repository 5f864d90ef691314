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

    const AudioSource& GetSourceTemplate() const { return *sourceTemplate; }

    void Describe(Fields& fields) override;
    void Loaded() override;

private:
    std::string soundType;
    Ref<AudioSource> sourceTemplate; // how it is heard: group, loop, distances, usual volume and pitch
    std::vector<AudioClip*> clips;   // at least one
};
