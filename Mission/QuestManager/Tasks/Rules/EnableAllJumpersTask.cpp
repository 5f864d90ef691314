#include "Mission/QuestManager/Helpers/QuestJumperHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// Switches the jump pads of the city.
class EnableAllJumpersTask final : public InstantTask
{
public:
    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("status", status);
    }

private:
    void Act() override { questReferences->jumperHelper->SetAllObjectsEnable(status); }

    bool status = false; // set by designers
};
static const ComponentClass<EnableAllJumpersTask> componentClass{"EnableAllJumpersTask"};
