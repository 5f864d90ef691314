#include "Common/Database/ContentNames.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/QuestManager/Helpers/QuestGuideHelper.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

// Leads the player through the shop until he has equipped something. If he doesn't own it yet, it costs him nothing.
// He is still in the shop then: what happens in the city next needs a short wait before it.
class GuidedShopTask final : public AbstractTask
{
public:
    void UpdateProcess() override
    {
        ITutorialManager& tutorial = questReferences->Get<ITutorialManager>();
        if (HasIt())
            Finish();
        else if (!tutorial.IsTutorialActive())
            FailQuest(); // he left the shop without it
        else if (tutorial.IsFinalScenarioElement())
            tutorial.RestartInMenu(); // he took something else
    }

    void QuestFail() override { EndGift(); }

    void Check(QuestCheck& check) const override { check.RequireName("itemName", itemName); }

    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("itemName", itemName, ContentNames::Item)("buyCustomScenarioType", buyCustomScenarioType,
                                                         ContentNames::Lesson);
        fields("equipCustomScenarioType", equipCustomScenarioType, ContentNames::Lesson);
    }

private:
    void SetUpTask() override
    {
        if (IsEquipped())
            return FinishTask();
        isGift = !IsBought();
        if (isGift)
            questReferences->Get<IShopUIController>().SetFreePrice(itemName);
        questReferences->guideHelper->RunScenario(isGift ? buyCustomScenarioType : equipCustomScenarioType);
        if (!questReferences->Get<ITutorialManager>().IsTutorialActive())
            Finish(); // he has been led there before
    }

    bool HasIt() const { return isGift ? IsBought() : IsEquipped(); }
    bool IsBought() const { return questReferences->Get<IStorageManager>().IsItemBought(itemName); }
    bool IsEquipped() const { return questReferences->Get<ISlotsManager>().IsItemEquipped(itemName); }
    void Finish()
    {
        EndGift();
        FinishTask();
    }
    void EndGift() { questReferences->Get<IShopUIController>().SetFreePrice(""); }

    // Set by designers
    std::string itemName;
    std::string buyCustomScenarioType; // each a scenario of the tutorial
    std::string equipCustomScenarioType;

    bool isGift = false; // he didn't own it
};
static const ComponentClass<GuidedShopTask> componentClass{"GuidedShopTask"};
