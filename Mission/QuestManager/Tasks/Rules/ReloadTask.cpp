#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

// Until the player reloads.
class ReloadTask final : public AbstractTask
{
public:
    void QuestFail() override
    {
        questReferences->Get<IInventoryManager>().RemoveListener<StartReloadEvent>(this, &ReloadTask::OnReload);
    }

private:
    void SetUpTask() override
    {
        questReferences->Get<IInventoryManager>().AddListener<StartReloadEvent>(this, &ReloadTask::OnReload);
    }

    void OnReload(const InventoryEventParametrs&)
    {
        QuestFail();
        FinishTask();
    }
};
static const ComponentClass<ReloadTask> componentClass{"ReloadTask"};
