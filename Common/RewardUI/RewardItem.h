#pragma once

class Sprite;

// A row that shows something that the player was given.
struct RewardItem
{
    Sprite* icon = nullptr;
    int amount = 0;
    bool isWeaponReward = false; // a weapon or ammunition
    bool isPlural = false;       // the amount is a count that can be doubled
};
