#pragma once

#include "Common/Database/ContentNames.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/QuestManager/QuestReferencesContainer.h"
#include "Mission/QuestManager/Tasks/IQuestTask.h"

#include <string>

class QuestCheck;

// One step of a quest, on an object among those of the quest. The object's pose is the task's place.
//
// A task is started by SetUpTask, then updated and told what happens until it says once how it ended: FinishTask leads
// to the next task, FailTask back to the one before, and FailQuest ends it all. It may do so in SetUpTask already. When
// the quest ends before, QuestFail takes back what the task has shown and changed. After FailTask of the next one the
// same task is started again, so SetUpTask begins anew with all that a run changes.
//
// It is told what happens when nobody else is at work, and may take away whatever it likes. Events of other services it
// only notes, for its next update.
//
// What may stay for later tasks, such as people and cars, belongs to the quest's helpers.
class AbstractTask : public Component, public IQuestTask
{
public:
    void MakeGlobalReference(QuestReferencesContainer& references) final { questReferences = &references; }
    void StartTask(std::function<void(TaskStatus)> reactionOnChangeTaskStatus) final;

    void UpdateProcess() override {}
    void QuestFail() override {}

    // Fails the quest.
    void PlayerWasDie() override { FailQuest(); }
    void AddScore(int) final {}

    // What designers set but no file can tell alone, such as names of the catalogue and lists that may not be empty.
    virtual void Check(QuestCheck&) const {}

    // Call the base class's first.
    void Describe(Fields& fields) override { fields("textKey", textKey, ContentNames::Text); }

    // What the player is to do, in his language's texts. Without one the text of the task before stays.
    const std::string& TextKey() const { return textKey; }

    // How much of it is done; none of 0 when it cannot be counted.
    struct Progress
    {
        int done = 0;
        int total = 0;
        bool operator==(const Progress&) const = default;
    };
    const Progress& GetProgress() const { return progress; }

protected:
    virtual void SetUpTask() {}

    void FinishTask();
    virtual void FailTask();
    void FailQuest();

    // Shown beside the text. Begins at nothing with each start.
    void SetProgress(int done, int total) { progress = {done, total}; }

    Vector3 Place() const { return Object().Position(); }

    // A place that designers may have set, else the task's own.
    const SceneObject& ThereOrHere(const Ref<SceneObject>& place) const { return place ? *place : Object(); }

    // Seen from the player, the border included.
    bool IsPlayerNear(const Vector3& place, float radius) const;

    // Whether the player did it, be it with his vehicle.
    bool IsPlayer(int id) const;

    // In whole percent, 0 to 100.
    static int HealthPercentage(float currentHP, float maxHP);

    QuestReferencesContainer* questReferences = nullptr;

private:
    std::string textKey; // set by designers

    std::function<void(TaskStatus)> taskStatusChange;
    Progress progress;
};
