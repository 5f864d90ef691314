#pragma once

#include "Mission/QuestManager/Tasks/AbstractTask.h"
#include "Mission/QuestManager/Tasks/TaskMarks.h"

class IMiniGameSettings;

// Lets the player play a mini-game, which begins as soon as he is there on foot. Losing it fails the quest.
class MiniGameTask : public AbstractTask
{
public:
    void UpdateProcess() override;
    void QuestFail() override { way.Hide(); }
    void FinishMiniGame(bool result, int score) override;

    void Check(QuestCheck& check) const override;
    void Describe(Fields& fields) override;

protected:
    void SetUpTask() override;
    virtual void BeginMiniGame() = 0;

    // None: the game's own.
    virtual const IMiniGameSettings* Settings() const = 0;

private:
    // Set by designers
    std::string actorType; // the class of the player's mode in which he plays
    Ref<SceneObject> reachPointPrefab;
    float radiusPointDetect = 1.0f; // metres

    WayToPlace way;
    bool hasTargetActor = false; // the game has begun
};
