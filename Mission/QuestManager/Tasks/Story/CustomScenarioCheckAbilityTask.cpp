#include "Common/Database/ContentNames.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

// Only for players who have equipped an ability.
class CustomScenarioCheckAbilityTask final : public AbstractTask
{
public:
    void Check(QuestCheck& check) const override { check.RequireName("AbilityName", abilityName); }

    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("AbilityName", abilityName, ContentNames::Ability);
    }

private:
    void SetUpTask() override
    {
        if (questReferences->Get<ISlotsManager>().IsItemEquipped(abilityName))
            FinishTask();
        else
            FailQuest();
    }

    std::string abilityName; // set by designers
};
static const ComponentClass<CustomScenarioCheckAbilityTask> componentClass{"CustomScenarioCheckAbilityTask"};
