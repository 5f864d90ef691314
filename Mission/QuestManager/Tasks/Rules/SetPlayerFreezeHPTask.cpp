#include "Mission/QuestManager/Helpers/QuestPlayerHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// The player's health stays as it is, or changes again.
class SetPlayerFreezeHPTask final : public InstantTask
{
public:
    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("isFreeze", isFreeze);
    }

private:
    void Act() override { questReferences->playerHelper->ChangeFreezeHpPoints(isFreeze); }

    bool isFreeze = false; // set by designers
};
static const ComponentClass<SetPlayerFreezeHPTask> componentClass{"SetPlayerFreezeHPTask"};
