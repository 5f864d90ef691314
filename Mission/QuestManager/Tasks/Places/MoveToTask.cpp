#include "Engine/Picture/Sprite.h"
#include "Engine/Time/Time.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"
#include "Mission/QuestManager/Tasks/Places/PlaceTask.h"

// The player comes here, on demand without a vehicle.
class MoveToTask final : public PlaceTask
{
public:
    void UpdateProcess() override
    {
        PlaceTask::UpdateProcess();
        if (!IsPlayerHere())
            return;
        if (!onlyAsPedestrian || !questReferences->Get<IPlayerManager>().IsPlayerCarDrive())
            return Arrive();
        if (timer > 0.0f)
        {
            timer -= Time::Delta();
            return;
        }
        questReferences->Get<ICommonGameUIController>().CreateInGameMessage(
            questReferences->Get<ILocalizationManager>().Translate(message), type, icon);
        timer = timeBetweenMessages;
    }

    // Who attacks those who wait for him there needn't come.
    void NpcKilledAction(int ownerID, int otherID, const Vector3&, FractionType) override { Attack(ownerID, otherID); }
    void NPCChangeHPAction(int ownerID, int otherID, const Vector3&, FractionType, float, float) override
    {
        Attack(ownerID, otherID);
    }

    void Describe(Fields& fields) override
    {
        PlaceTask::Describe(fields);
        fields("onlyAsPedestrian", onlyAsPedestrian)("message", message)("icon", icon)("type", type);
        fields("timeBetweenMessages", timeBetweenMessages);
    }

private:
    void Attack(int victim, int attacker)
    {
        if (questReferences->npcHelper->IsPeaceful(victim) && IsPlayer(attacker))
            Arrive();
    }

    void SetUpTask() override
    {
        timer = 0.0f;
        PlaceTask::SetUpTask();
    }

    // Set by designers
    bool onlyAsPedestrian = false;
    std::string message = "Step out of the car"; // a text key, shown to those who arrive at the wheel
    Sprite* icon = nullptr;
    MessageType type = MessageType::SitInCar;
    float timeBetweenMessages = 3.0f; // seconds

    float timer = 0.0f; // to the next message
};
static const ComponentClass<MoveToTask> componentClass{"MoveToTask"};
