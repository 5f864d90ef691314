#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"

class Sprite;

// What the player pays with.
class CurrencyInfo final : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return currencyName; }

    void Describe(Fields& fields) override;

    std::string currencyName;
    std::string titleKey;
    Sprite* icon = nullptr;
    Sprite* rewardIcon = nullptr; // in lists of rewards
};
