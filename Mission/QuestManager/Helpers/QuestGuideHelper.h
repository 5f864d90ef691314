#pragma once

#include "Mission/QuestManager/Helpers/Helper.h"

#include <string_view>

// Leads the player through the interface, until he has done what the scenario wants or the quest is over.
class QuestGuideHelper final : public Helper
{
public:
    void RunScenario(std::string_view name);

    void ResetHelper() override;

private:
    bool isGuiding = false;
};
