#include "Mission/QuestManager/QuestCheck.h"

#include "Engine/Log/Log.h"

void QuestCheck::Error(std::string_view field, std::string_view message)
{
    isPassed = false;
    Log::Error("{}: {}{}: {}", subject, task, field, message);
}
