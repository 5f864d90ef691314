#pragma once

#include "Mission/QuestManager/Tasks/AbstractTask.h"

// Has enemies come until the player has died and is back, or it is enough.
class NpcGeneratorTask : public AbstractTask
{
public:
    void QuestFail() override;
    void PlayerWasDie() override {}
    void PlayerResurrect() override { End(); }
    void Check(QuestCheck& check) const override;
    void Describe(Fields& fields) override;

protected:
    void SetUpTask() override;
    virtual void UninstallTask() = 0;
    void End();

private:
    void RemoveEnemies();

    // Set by designers
    int maxNpcCount = 20; // alive at once
    std::vector<Ref<SceneObject>> spawnPoints;

    int oldMaxNpcCount = -1; // from before
};
