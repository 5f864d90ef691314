#pragma once

#include "Engine/Data/Assets.h"
#include "Global/Storage/Reward.h"

#include <vector>

class Sprite;

// A prize.
struct WheelReward
{
    Reward reward;
    float chanceRate = 0.0f; // how seldom it comes: 0 often, 1 never
    Sprite* itemSprite = nullptr;
    bool consumable = false; // can be won by those who have it
    bool includeAmmo = false;
    int ammoCount = 0;   // rounds that come with a gun
    Reward doubleReward; // given with a weapon or clothes that are to be doubled; may be nothing
    Sprite* doubleItemSprite = nullptr;

    void Describe(Fields& fields);
};

class WheelOfFortuneDatabase final : public Asset
{
public:
    void Describe(Fields& fields) override { fields.Entries("hardRewards", hardRewards).Entries("rewards", rewards); }

    std::vector<WheelReward> hardRewards; // go before all others until the player has them
    std::vector<WheelReward> rewards;
};
