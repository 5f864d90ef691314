#pragma once

#include "Engine/Data/Fields.h"
#include "Mission/QuestManager/MiniGames/IMiniGameActor.h"

// How taps become coins.
struct TreadmillSettings final : IMiniGameSettings
{
    struct MultiplyThreshold
    {
        float threshold = 0.0f; // taps a second; more than that
        int multiply = 1;       // are worth so much each

        void Describe(Fields& fields) { fields("Threshold", threshold)("Multiply", multiply); }
    };

    float profitTime = 0.0f;     // seconds; after each such stretch its coins are banked
    float totalTime = 0.0f;      // seconds of the whole run
    float delayBreakTime = 0.0f; // seconds until the runner can fall
    std::vector<MultiplyThreshold> multiplyThresholds;
    float runThreshold = 0.0f; // taps a second; whoever isn't faster falls

    bool IsRun(float speed) const { return runThreshold < speed; }

    // Of the taps, at so many a second.
    int GetMultiply(float coinsPerMoment) const;

    // Which celebration a factor is worth, from 0.
    int GetCeilIndexMultiplay(int multiplay) const;

    void Describe(Fields& fields);
};
