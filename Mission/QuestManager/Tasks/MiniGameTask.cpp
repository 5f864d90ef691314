#include "Mission/QuestManager/Tasks/MiniGameTask.h"

#include "Mission/Actor/FlyActor/IFlyPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/SelfiePlayerActor/ISelfieStickPlayerActor.h"
#include "Mission/Actor/SkateBoardActor/ISkateBoardPlayerActor.h"
#include "Mission/QuestManager/Helpers/QuestAreaCleaner.h"
#include "Mission/QuestManager/MiniGames/ATMHacking/ATMScheme.h"
#include "Mission/QuestManager/MiniGames/ATMHacking/ATMSettings.h"
#include "Mission/QuestManager/MiniGames/TrainerTreadmill/TreadmillSettings.h"
#include "Mission/QuestManager/QuestCheck.h"

void MiniGameTask::Describe(Fields& fields)
{
    AbstractTask::Describe(fields);
    fields("actorType", actorType)("reachPointPrefab", reachPointPrefab)("radiusPointDetect", radiusPointDetect);
}

void MiniGameTask::Check(QuestCheck& check) const
{
    check.Require(ComponentClassInfo::Find(actorType), "actorType", "there is no class '" + actorType + "'");
}

void MiniGameTask::SetUpTask()
{
    hasTargetActor = false;
    way.Show(*questReferences, reachPointPrefab.Get(), Place(), Object().Rotation());
}

void MiniGameTask::UpdateProcess()
{
    if (hasTargetActor)
        return;
    way.Update();
    if (!IsPlayerNear(Place(), radiusPointDetect))
        return;
    IPlayerActor* actor = questReferences->Get<ICurrentActorProcessor>().GetCurrentActor();
    if (dynamic_cast<ISkateBoardPlayerActor*>(actor) || dynamic_cast<ISelfieStickPlayerActor*>(actor) ||
        dynamic_cast<IFlyPlayerActor*>(actor))
        return actor->OnQuestRestart(); // puts the thing away, or lands
    auto* available = dynamic_cast<IAvailableToMiniGame*>(actor);
    if (!available)
        return;
    hasTargetActor = true;
    way.Hide();
    BeginMiniGame();
    available->LaunchMiniGame(*ComponentClassInfo::Find(actorType), Settings());
}

void MiniGameTask::FinishMiniGame(bool result, int)
{
    way.Hide();
    if (result)
        FinishTask();
    else
        FailQuest();
}

// The rules may be the quest's own.
template <class TSettings>
class MiniGameTaskWith : public MiniGameTask
{
public:
    void Describe(Fields& fields) override
    {
        MiniGameTask::Describe(fields);
        fields("isOverrideSetting", isOverrideSetting)("settings", settings);
    }

protected:
    const IMiniGameSettings* Settings() const override { return isOverrideSetting ? &settings : nullptr; }

private:
    // Set by designers
    bool isOverrideSetting = false;
    TSettings settings;
};

class ATMHackingTask final : public MiniGameTaskWith<ATMSettings>
{
protected:
    void BeginMiniGame() override {}
};
static const ComponentClass<ATMHackingTask> hackingClass{"ATMHackingTask"};

class TrainerTreadmillTask final : public MiniGameTaskWith<TreadmillSettings>
{
public:
    void Describe(Fields& fields) override
    {
        MiniGameTaskWith::Describe(fields);
        fields("clearCenter", clearCenter)("clearAreaRadius", clearAreaRadius);
    }

protected:
    void BeginMiniGame() override { questReferences->spawnCleaner->Clear(Place() + clearCenter, clearAreaRadius); }

private:
    // Set by designers, in metres
    Vector3 clearCenter; // from the task's place
    float clearAreaRadius = 2.0f;
};
static const ComponentClass<TrainerTreadmillTask> treadmillTaskClass{"TrainerTreadmillTask"};
