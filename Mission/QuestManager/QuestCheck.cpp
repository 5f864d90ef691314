#include "Mission/QuestManager/QuestCheck.h"

#include "Engine/Data/DataReader.h"

#include <fmt/format.h>

void QuestCheck::SetQuest(std::string newQuest)
{
    quest = std::move(newQuest);
    task.clear();
}

void QuestCheck::Error(std::string_view field, std::string_view message)
{
    errors += fmt::format("{}{}: {}{}{}: {}", errors.empty() ? "" : "\n", quest, task, task.empty() ? "" : ".", field,
                          message);
}

void QuestCheck::Finish() const
{
    if (!errors.empty())
        throw DataError(errors);
}
