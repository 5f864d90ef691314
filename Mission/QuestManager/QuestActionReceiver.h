#pragma once

#include "Mission/QuestManager/IQuestAction.h"

#include <vector>

class Helper;
class QuestRun;

// Tells the running quest what happens: its helpers first, then the current task. It may end at any of them.
class QuestActionReceiver final : public IQuestAction
{
public:
    QuestActionReceiver(QuestRun& questRun, const std::vector<Helper*>& helpers) : questRun(questRun), helpers(helpers)
    {
    }

    void NpcKilledAction(int ownerID, int otherID, const Vector3& pos, FractionType fraction) override;
    void NPCChangeHPAction(int ownerID, int otherID, const Vector3& pos, FractionType fraction, float currentHP,
                           float maxHP) override;
    void PickUpTaskItemAction(std::string_view pickupName, int amount) override;
    void RemoveItemById(int id) override;
    void PlayerGetInVehicleQuestAction(int idCar, std::string_view carName) override;
    void PlayerGetOutVehicleQuestAction(const Vector3& pos) override;
    void VehicleWasDestroy(int vehicleID) override;
    void VehicleChangeHPAction(int ownerID, int otherID, float currentHP, float maxHP) override;
    void VehicleWasAttachAerostat(int vehicleID) override;
    void VehicleWasDetachAerostat(int vehicleID) override;
    void VehicleRemoveFromInactiveSector(int vehicleID) override;
    void AerostatBind(int objectId) override;
    void AerostatBrakeBind(int objectId) override;
    void PlayerWasDie() override;
    void PlayerResurrect() override;
    void FinishMiniGame(bool result, int score) override;
    void AddScore(int score) override;
    void BossKilledAction(int bossID) override;

private:
    template <class... Values>
    void Tell(void (IQuestAction::*event)(Values...), std::type_identity_t<Values>... values);

    QuestRun& questRun;
    const std::vector<Helper*>& helpers;
};
