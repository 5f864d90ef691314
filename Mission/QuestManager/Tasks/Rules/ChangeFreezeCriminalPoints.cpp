#include "Mission/QuestManager/Helpers/QuestPoliceHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// The police take no notice of what the player does, or do again.
class ChangeFreezeCriminalPoints final : public InstantTask
{
public:
    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("isFreeze", isFreeze);
    }

private:
    void Act() override { questReferences->policeHelper->ChangeFreezeCriminalPoints(isFreeze); }

    bool isFreeze = false; // set by designers
};
static const ComponentClass<ChangeFreezeCriminalPoints> componentClass{"ChangeFreezeCriminalPoints"};
