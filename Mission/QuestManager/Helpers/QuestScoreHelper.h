#pragma once

#include "Mission/QuestManager/Helpers/Helper.h"

// What the stars of a quest are given for.
class QuestScoreHelper final : public Helper
{
public:
    int Score() const { return score; }
    void SetScore(int value) { score = value; }
    void AddScore(int amount) override { score += amount; }

    void FinishMiniGame(bool result, int gameScore) override
    {
        if (result)
            score += gameScore;
    }
    void ResetHelper() override { score = 0; }

private:
    int score = 0;
};
