#pragma once

#include "Common/Database/IDatabaseManager.h"
#include "Engine/Objects/TypeName.h"

#include <string>

// Collects what is wrong with quests, each with its file, quest, task and field.
class QuestCheck
{
public:
    explicit QuestCheck(const IDatabaseManager& databaseManager) : databaseManager(databaseManager) {}

    // What the next faults are about, such as "Quests/Errands/Parcel: Errands/Parcel".
    void SetQuest(std::string newQuest);
    void SetTask(std::string newTask) { task = std::move(newTask); }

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

    // Fails with a DataError that tells all faults, if there were any.
    void Finish() const;

private:
    const IDatabaseManager& databaseManager;
    std::string quest;
    std::string task;
    std::string errors;
};
