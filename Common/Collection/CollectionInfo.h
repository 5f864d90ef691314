#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"
#include "Global/Storage/Reward.h"

#include <vector>

class Sprite;

struct CollectionReward : Reward
{
};

// For completing a collection, or a set of them.
struct CollectionRewardContainer
{
    int rewardExp = 0;
    std::vector<CollectionReward> rewards;

    void Describe(Fields& fields) { fields("rewardExp", rewardExp)("rewards", rewards); }
};

// Things to find in the world.
class CollectionInfo : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return collectionName; }
    int GetRewardExp() const { return rewardContainer.rewardExp; }
    const std::vector<CollectionReward>& GetRewards() const { return rewardContainer.rewards; }

    void Describe(Fields& fields) override;

    std::string collectionName;
    std::string titleKey;
    Sprite* icon = nullptr;
    CollectionRewardContainer rewardContainer;
};

// Things that others drop.
class DroppableCollectionInfo final : public CollectionInfo
{
public:
    void Describe(Fields& fields) override;

    int collectionCount = 0; // pieces
};
