#pragma once

#include <string>
#include <vector>

class ShopPreviewAnimationInfo;
class Sprite;
class StatTypeInfo;

struct SkillUpgradeInfo
{
    int level = 0;
    int price = 0; // skill points
};

// A skill as the player sees it.
struct SkillInfo
{
    std::string name; // of its stat
    const StatTypeInfo* skillType = nullptr;
    const ShopPreviewAnimationInfo* shopPreviewAnim = nullptr; // a pose of the figure
    std::vector<SkillUpgradeInfo> upgradeInfos;                // in the order of their levels
    int currentUpgrade = 0;                                    // the highest level bought
    std::string captionKey;
    std::string descrKey;
    Sprite* iconOff = nullptr;
    Sprite* iconOn = nullptr;     // while it is selected
    Sprite* background = nullptr; // may be none

    // None when all are bought.
    const SkillUpgradeInfo* NextUpgrade() const
    {
        for (const SkillUpgradeInfo& upgrade : upgradeInfos)
            if (upgrade.level > currentUpgrade)
                return &upgrade;
        return nullptr;
    }
};
