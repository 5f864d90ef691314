#include "Mission/QuestManager/Quest.h"

#include "Common/Database/ContentNames.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/QuestSupportElements/QuestStartPointMark.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

static const AssetClass<Quest> assetClass{"Quest"};

void Quest::Describe(Fields& fields)
{
    fields("questId", questId)("tasksPrefab", tasksPrefab)("titleKey", titleKey, ContentNames::Text)(
        "descritionKey", descritionKey, ContentNames::Text);
    fields("analyticId", analyticId)("questDependency", questDependency)("lockChangeWeapon", lockChangeWeapon);
    fields("isRepeatable", isRepeatable)("isNeedTeleportToStartPoint", isNeedTeleportToStartPoint);
    fields("isStarable", isStarable)("rewardContainers", rewardContainers)("starThresholds", starThresholds);
    fields("dontShowStartOffer", dontShowStartOffer)("needPreparation", needPreparation);
    fields("needGetOutFromVehicle", needGetOutFromVehicle)("weaponOfferContainer", weaponOfferContainer);
    fields("useFailInRateUs", useFailInRateUs);
}

const QuestStartPointMark* Quest::StartPoint() const
{
    return tasksPrefab ? tasksPrefab->GetInChildren<QuestStartPointMark>(true) : nullptr;
}

Vector3 Quest::StartPosition() const
{
    return StartPoint()->Object().Position();
}

Quaternion Quest::StartRotation() const
{
    return StartPoint()->Object().Rotation();
}

void Quest::Check(QuestCheck& check) const
{
    check.Require(!questId.empty() && questId != "None", "questId", "must be a name of its own");
    check.Require(StartPoint(), "tasksPrefab", "needs a QuestStartPointMark");
    if (!tasksPrefab)
        return;
    const std::vector<AbstractTask*> tasks = tasksPrefab->GetAllInChildren<AbstractTask>();
    check.Require(!tasks.empty(), "tasksPrefab", "needs a task");
    for (const AbstractTask* task : tasks)
    {
        check.SetTask(task->Object().PlaceName() + "." + task->Class().Name());
        task->Check(check);
    }
    check.SetWholeQuest();
}
