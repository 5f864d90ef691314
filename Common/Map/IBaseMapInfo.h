#pragma once

#include "Common/RewardUI/RewardItem.h"
#include "Engine/Time/DateTime.h"

#include <string>
#include <vector>

class Sprite;

// What the map says about a mark.
class IBaseMapInfo
{
public:
    virtual ~IBaseMapInfo() = default;

    std::string name;
    Sprite* iconSprite = nullptr;
    std::string description;
};

class QuestRewardMapInfo : public IBaseMapInfo
{
public:
    std::vector<RewardItem> rewards;
};

class PropertyMapInfo : public IBaseMapInfo
{
public:
    int income = 0;      // money each period
    float period = 0.0f; // hours
    bool isBought = false;
    int price = 0;
    DateTime lastCollectTime; // the device's local time
};

class MetroMapInfo : public IBaseMapInfo
{
};
