#pragma once

#include "Common/Database/IDatabaseManager.h"
#include "Engine/Objects/TypeName.h"

#include <string>

// Tells in the log what is wrong with a quest: its file, the quest, the task and the field.
class QuestCheck
{
public:
    // subject: what is checked, such as "Quests/Errands/Parcel: Errands/Parcel".
    QuestCheck(const IDatabaseManager& databaseManager, std::string subject)
        : databaseManager(databaseManager), subject(std::move(subject))
    {
    }

    // What the next faults are about.
    void SetTask(std::string newTask) { task = std::move(newTask) + "."; }

    // The field names an entry of this kind.
    template <class T>
    void Entry(std::string_view field, std::string_view name)
    {
        if (!databaseManager.FindInfo<T>(name))
            Error(field, "there is no " + std::string(TypeName<T>()) + " '" + std::string(name) + "'");
    }

    void Require(bool isRight, std::string_view field, std::string_view message)
    {
        if (!isRight)
            Error(field, message);
    }

    void Error(std::string_view field, std::string_view message);

    bool IsPassed() const { return isPassed; }

private:
    const IDatabaseManager& databaseManager;
    std::string subject;
    std::string task;
    bool isPassed = true;
};
