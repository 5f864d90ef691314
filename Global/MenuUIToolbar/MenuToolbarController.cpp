/*
 * Passes the toolbar's ready and cancel clicks on to the quest manager that was set last. Until
 * one has been set, both clicks do nothing.
 */
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/MenuUIToolbar/IMenuToolbarController.h"
#include "Mission/QuestManager/IQuestManager.h"

class MenuToolbarController final : public BaseUIController, public IMenuToolbarController
{
public:
    // A later call replaces the earlier manager, so clicks reach the latest one alone.
    void SetQuestManager(IQuestManager& newQuestManager) override { questManager = &newQuestManager; }

    void OnReadyButtonClicked() override
    {
        if (questManager)
            questManager->StartPreparedQuest();
    }
    void OnCancelButtonClicked() override
    {
        if (questManager)
            questManager->ResetPreparedQuest();
    }

private:
    Ref<IQuestManager> questManager; // of the mission
};
static const ComponentClass<MenuToolbarController> componentClass{"MenuToolbarController"};
