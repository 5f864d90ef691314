#pragma once

#include "Mission/QuestManager/Helpers/Helper.h"

#include <optional>

// Switches the jump pads of the city for a quest.
class QuestJumperHelper final : public Helper
{
public:
    bool AllObjectsEnable() const;
    void SetAllObjectsEnable(bool enable);

    void ResetHelper() override;

private:
    std::optional<bool> defaultValue; // from before the quest, once it has changed
};
