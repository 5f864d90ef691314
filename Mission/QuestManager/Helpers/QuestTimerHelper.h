#pragma once

#include "Mission/QuestManager/Helpers/Helper.h"

// The countdown of a quest, in game time.
class QuestTimerHelper final : public Helper
{
public:
    void SetQuestTime(float seconds, bool failQuestIfOver);
    void StopTimer() { questTimer = -1.0f; }

    bool IsTimerActive() const { return questTimer > 0.0f; }

    // False when there is no countdown.
    bool GetQuestTimer(float& timeLeft) const;

    void UpdateProcess() override;
    void ResetHelper() override { SetQuestTime(-1.0f, false); }

private:
    float questTimer = -1.0f; // seconds
    bool failIfOver = false;
};
