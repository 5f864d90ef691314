#pragma once

#include "Mission/QuestManager/Helpers/Helper.h"

// What a quest changes about the police.
class QuestPoliceHelper final : public Helper
{
public:
    // Frozen: the player is not wanted, whatever he does.
    void ChangeFreezeCriminalPoints(bool freeze);
    void ResetCriminal();

    void ResetHelper() override;

private:
    bool isFreezeCriminalPoints = false;
};
