#pragma once

#include "Common/Database/ContentNames.h"
#include "Engine/Data/Fields.h"

#include <string>

// Something that the player is given: an item and how many of it.
struct Reward
{
    std::string rewardName = "None";
    int count = 0;

    void Describe(Fields& fields) { fields("rewardName", rewardName, ContentNames::Item)("count", count); }
};
