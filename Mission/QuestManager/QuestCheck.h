#pragma once

#include <string>
#include <string_view>

// Tells in the log what is wrong with a quest: its file, the quest, the task and the field.
class QuestCheck
{
public:
    // subject: what is checked, such as "Quests/Errands/Parcel: Errands/Parcel".
    explicit QuestCheck(std::string subject) : subject(std::move(subject)) {}

    // What the next faults are about.
    void SetTask(std::string newTask) { task = std::move(newTask) + "."; }
    void SetWholeQuest() { task.clear(); }

    void Require(bool isRight, std::string_view field, std::string_view message)
    {
        if (!isRight)
            Error(field, message);
    }

    // Whether what it names exists was checked when it was read.
    void RequireName(std::string_view field, std::string_view name) { Require(!name.empty(), field, "must be set"); }

    void Error(std::string_view field, std::string_view message);

    bool IsPassed() const { return isPassed; }

    int enemies = 0;    // whom the tasks up to now have brought
    int actorCount = 0; // whom dialogs may name by their index

private:
    std::string subject;
    std::string task;
    bool isPassed = true;
};
