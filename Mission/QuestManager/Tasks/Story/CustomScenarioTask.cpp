#include "Common/Database/ContentNames.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/QuestManager/Helpers/QuestGuideHelper.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

// Leads through the interface, up to the last step.
class CustomScenarioTask final : public AbstractTask
{
public:
    void UpdateProcess() override
    {
        if (questReferences->Get<ITutorialManager>().IsFinalScenarioElement())
            FinishTask();
    }

    void Check(QuestCheck& check) const override { check.RequireName("CustomScenarioType", customScenarioType); }

    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("CustomScenarioType", customScenarioType, ContentNames::Lesson);
    }

private:
    void SetUpTask() override { questReferences->guideHelper->RunScenario(customScenarioType); }

    std::string customScenarioType; // set by designers
};
static const ComponentClass<CustomScenarioTask> componentClass{"CustomScenarioTask"};
