#pragma once

#include "Mission/QuestManager/Helpers/Helper.h"

#include <map>

// Switches objects of the location for a quest.
class QuestSpatialObjectHelper final : public Helper
{
public:
    void EnableObjectById(int id, bool status);

    void ResetHelper() override;

private:
    std::map<int, bool> defaultValues; // whether they were active before the quest
};
