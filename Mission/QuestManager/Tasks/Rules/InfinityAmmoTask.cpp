#include "Mission/QuestManager/Helpers/QuestPlayerHelper.h"
#include "Mission/QuestManager/Tasks/InstantTask.h"

// Ammunition that doesn't end, or does again.
class InfinityAmmoTask final : public InstantTask
{
public:
    void Describe(Fields& fields) override
    {
        InstantTask::Describe(fields);
        fields("infinityAmmo", infinityAmmo);
    }

private:
    void Act() override { questReferences->playerHelper->SetInfinityAmmo(infinityAmmo); }

    bool infinityAmmo = false; // set by designers
};
static const ComponentClass<InfinityAmmoTask> componentClass{"InfinityAmmoTask"};
