#pragma once

#include "Global/Gambles/WheelOfFortune/WheelReward.h"

class IStorageManager;

// Fills the wheel and chooses what it will stop at.
class WheelItemsMaker
{
public:
    WheelItemsMaker(const WheelOfFortuneDatabase& database, int cells, const IStorageManager& storage);

    // Its cell, -1 when there is nothing to win. recent: cells that won lately, which others go before.
    int ChooseReward(std::vector<int>& recent);

    const std::vector<const WheelReward*>& Cells() const { return cells; }

private:
    bool CanWin(int cell) const;
    std::vector<int> Candidates() const;

    const IStorageManager& storage;
    std::vector<const WheelReward*> cells;
    int hardCount = 0; // the first ones
};
