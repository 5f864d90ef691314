#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"
#include "Engine/Sound/AudioClip.h"

class Sprite;

class RadioStationInfo final : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return stationName; }

    void Describe(Fields& fields) override;

    std::string stationName; // also shown to the player
    Sprite* logoSprite = nullptr;
    std::vector<AudioClip*> audioClips; // its tracks
};
