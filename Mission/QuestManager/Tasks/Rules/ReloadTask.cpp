#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

// Until the player reloads.
class ReloadTask final : public AbstractTask
{
public:
    void UpdateProcess() override
    {
        if (!hasReloaded)
            return;
        QuestFail();
        FinishTask();
    }

    void QuestFail() override
    {
        questReferences->Get<IInventoryManager>().RemoveListener<StartReloadEvent>(this, &ReloadTask::OnReload);
    }

private:
    void SetUpTask() override
    {
        hasReloaded = false;
        questReferences->Get<IInventoryManager>().AddListener<StartReloadEvent>(this, &ReloadTask::OnReload);
    }

    void OnReload(const InventoryEventParametrs&) { hasReloaded = true; }

    bool hasReloaded = false;
};
static const ComponentClass<ReloadTask> componentClass{"ReloadTask"};
