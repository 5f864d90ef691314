#include "Mission/QuestManager/Helpers/QuestPlayerHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// The player doesn't tire, or does again.
class SetPlayerFreezeStaminaTask final : public InstantTask
{
public:
    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("isFreeze", isFreeze);
    }

private:
    void Act() override { questReferences->playerHelper->ChangeFreezeStaminaPoints(isFreeze); }

    bool isFreeze = false; // set by designers
};
static const ComponentClass<SetPlayerFreezeStaminaTask> componentClass{"SetPlayerFreezeStaminaTask"};
