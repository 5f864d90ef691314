#include "Mission/QuestManager/MiniGames/TrainerTreadmill/TreadmillSettings.h"

void TreadmillSettings::Describe(Fields& fields)
{
    fields("profitTime", profitTime)("totalTime", totalTime)("delayBreakTime", delayBreakTime);
    fields("multiplyThresholds", multiplyThresholds)("runThreshold", runThreshold);
}

int TreadmillSettings::GetMultiply(float coinsPerMoment) const
{
    const MultiplyThreshold* best = nullptr;
    for (const MultiplyThreshold& level : multiplyThresholds)
        if (level.threshold < coinsPerMoment && (!best || level.multiply > best->multiply))
            best = &level;
    return best ? best->multiply : 1;
}

int TreadmillSettings::GetCeilIndexMultiplay(int multiplay) const
{
    int best = -1;
    for (int i = 0; i < std::ssize(multiplyThresholds); ++i)
        if (multiplyThresholds[i].multiply <= multiplay &&
            (best < 0 || multiplyThresholds[i].multiply > multiplyThresholds[best].multiply))
            best = i;
    return best + 1;
}
