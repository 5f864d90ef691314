#include "Mission/QuestManager/QuestActionReceiver.h"

#include "Engine/Objects/ErrorBoundary.h"
#include "Mission/QuestManager/Helpers/Helper.h"
#include "Mission/QuestManager/QuestRun.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

#include <utility>

template <class... Values>
void QuestActionReceiver::Keep(void (IQuestAction::*event)(Values...), std::type_identity_t<Values>... values)
{
    if (questRun.CurrentQuest())
        reports.push_back(Report<Values...>{event, {Kept<Values>(values)...}});
}

void QuestActionReceiver::Deliver()
{
    dueReports.clear();
    std::swap(reports, dueReports); // what the answers cause comes next time
    const auto tell = [this](const auto& report)
    { std::apply([&](const auto&... values) { Tell(report.event, values...); }, report.values); };
    for (const AnyReport& report : dueReports)
        Guarded("a quest's answer", [&] { std::visit(tell, report); });
}

template <class... Values>
void QuestActionReceiver::Tell(void (IQuestAction::*event)(Values...), std::type_identity_t<Values>... values) const
{
    for (Helper* helper : helpers)
        if (questRun.CurrentQuest())
            (helper->*event)(values...);
    if (AbstractTask* task = questRun.CurrentTask())
        (task->*event)(values...);
}

void QuestActionReceiver::NpcKilledAction(int ownerID, int otherID, const Vector3& pos, FractionType fraction)
{
    Keep(&IQuestAction::NpcKilledAction, ownerID, otherID, pos, fraction);
}

void QuestActionReceiver::NPCChangeHPAction(int ownerID, int otherID, const Vector3& pos, FractionType fraction,
                                            float currentHP, float maxHP)
{
    Keep(&IQuestAction::NPCChangeHPAction, ownerID, otherID, pos, fraction, currentHP, maxHP);
}

void QuestActionReceiver::PickUpTaskItemAction(std::string_view pickupName, int amount)
{
    Keep(&IQuestAction::PickUpTaskItemAction, pickupName, amount);
}

void QuestActionReceiver::RemoveItemById(int id)
{
    Keep(&IQuestAction::RemoveItemById, id);
}

void QuestActionReceiver::PlayerGetInVehicleQuestAction(int idCar, std::string_view carName)
{
    Keep(&IQuestAction::PlayerGetInVehicleQuestAction, idCar, carName);
}

void QuestActionReceiver::PlayerGetOutVehicleQuestAction(const Vector3& pos)
{
    Keep(&IQuestAction::PlayerGetOutVehicleQuestAction, pos);
}

void QuestActionReceiver::VehicleWasDestroy(int vehicleID)
{
    Keep(&IQuestAction::VehicleWasDestroy, vehicleID);
}

void QuestActionReceiver::VehicleChangeHPAction(int ownerID, int otherID, float currentHP, float maxHP)
{
    Keep(&IQuestAction::VehicleChangeHPAction, ownerID, otherID, currentHP, maxHP);
}

void QuestActionReceiver::VehicleWasAttachAerostat(int vehicleID)
{
    Keep(&IQuestAction::VehicleWasAttachAerostat, vehicleID);
}

void QuestActionReceiver::VehicleWasDetachAerostat(int vehicleID)
{
    Keep(&IQuestAction::VehicleWasDetachAerostat, vehicleID);
}

void QuestActionReceiver::VehicleRemoveFromInactiveSector(int vehicleID)
{
    Keep(&IQuestAction::VehicleRemoveFromInactiveSector, vehicleID);
}

void QuestActionReceiver::AerostatBind(int objectId)
{
    Keep(&IQuestAction::AerostatBind, objectId);
}

void QuestActionReceiver::AerostatBrakeBind(int objectId)
{
    Keep(&IQuestAction::AerostatBrakeBind, objectId);
}

void QuestActionReceiver::PlayerWasDie()
{
    Keep(&IQuestAction::PlayerWasDie);
}

void QuestActionReceiver::PlayerResurrect()
{
    Keep(&IQuestAction::PlayerResurrect);
}

void QuestActionReceiver::FinishMiniGame(bool result, int score)
{
    Keep(&IQuestAction::FinishMiniGame, result, score);
}

void QuestActionReceiver::AddScore(int score)
{
    Tell(&IQuestAction::AddScore, score);
}

void QuestActionReceiver::BossKilledAction(int bossID)
{
    Keep(&IQuestAction::BossKilledAction, bossID);
}
