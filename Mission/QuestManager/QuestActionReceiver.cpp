#include "Mission/QuestManager/QuestActionReceiver.h"

#include "Mission/QuestManager/Helpers/Helper.h"
#include "Mission/QuestManager/QuestRun.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

template <class... Values>
void QuestActionReceiver::Tell(void (IQuestAction::*event)(Values...), std::type_identity_t<Values>... values)
{
    const Quest* quest = questRun.CurrentQuest();
    for (Helper* helper : helpers)
    {
        if (!questRun.CurrentQuest() || questRun.CurrentQuest() != quest)
            return;
        (helper->*event)(values...);
    }
    if (questRun.CurrentQuest() == quest)
        if (AbstractTask* task = questRun.CurrentTask())
            (task->*event)(values...);
}

void QuestActionReceiver::NpcKilledAction(int ownerID, int otherID, const Vector3& pos, FractionType fraction)
{
    Tell(&IQuestAction::NpcKilledAction, ownerID, otherID, pos, fraction);
}

void QuestActionReceiver::NPCChangeHPAction(int ownerID, int otherID, const Vector3& pos, FractionType fraction,
                                            float currentHP, float maxHP)
{
    Tell(&IQuestAction::NPCChangeHPAction, ownerID, otherID, pos, fraction, currentHP, maxHP);
}

void QuestActionReceiver::PickUpTaskItemAction(std::string_view pickupName, int amount)
{
    Tell(&IQuestAction::PickUpTaskItemAction, pickupName, amount);
}

void QuestActionReceiver::RemoveItemById(int id)
{
    Tell(&IQuestAction::RemoveItemById, id);
}

void QuestActionReceiver::PlayerGetInVehicleQuestAction(int idCar, std::string_view carName)
{
    Tell(&IQuestAction::PlayerGetInVehicleQuestAction, idCar, carName);
}

void QuestActionReceiver::PlayerGetOutVehicleQuestAction(const Vector3& pos)
{
    Tell(&IQuestAction::PlayerGetOutVehicleQuestAction, pos);
}

void QuestActionReceiver::VehicleWasDestroy(int vehicleID)
{
    Tell(&IQuestAction::VehicleWasDestroy, vehicleID);
}

void QuestActionReceiver::VehicleChangeHPAction(int ownerID, int otherID, float currentHP, float maxHP)
{
    Tell(&IQuestAction::VehicleChangeHPAction, ownerID, otherID, currentHP, maxHP);
}

void QuestActionReceiver::VehicleWasAttachAerostat(int vehicleID)
{
    Tell(&IQuestAction::VehicleWasAttachAerostat, vehicleID);
}

void QuestActionReceiver::VehicleWasDetachAerostat(int vehicleID)
{
    Tell(&IQuestAction::VehicleWasDetachAerostat, vehicleID);
}

void QuestActionReceiver::VehicleRemoveFromInactiveSector(int vehicleID)
{
    Tell(&IQuestAction::VehicleRemoveFromInactiveSector, vehicleID);
}

void QuestActionReceiver::AerostatBind(int objectId)
{
    Tell(&IQuestAction::AerostatBind, objectId);
}

void QuestActionReceiver::AerostatBrakeBind(int objectId)
{
    Tell(&IQuestAction::AerostatBrakeBind, objectId);
}

void QuestActionReceiver::PlayerWasDie()
{
    Tell(&IQuestAction::PlayerWasDie);
}

void QuestActionReceiver::PlayerResurrect()
{
    Tell(&IQuestAction::PlayerResurrect);
}

void QuestActionReceiver::FinishMiniGame(bool result, int score)
{
    Tell(&IQuestAction::FinishMiniGame, result, score);
}

void QuestActionReceiver::AddScore(int score)
{
    Tell(&IQuestAction::AddScore, score);
}

void QuestActionReceiver::BossKilledAction(int bossID)
{
    Tell(&IQuestAction::BossKilledAction, bossID);
}
