#pragma once

#include "Mission/QuestManager/IQuestAction.h"

#include <string>
#include <tuple>
#include <type_traits>
#include <variant>
#include <vector>

class Helper;
class QuestRun;

// Tells the running quest what happens: its helpers first, then the current task. It may end at any of them.
//
// It hears of it a moment later, when whoever told it is done: its answer may take away the vehicle, the people or the
// player's mode that the teller goes on with.
class QuestActionReceiver final : public IQuestAction
{
public:
    QuestActionReceiver(QuestRun& questRun, const std::vector<Helper*>& helpers) : questRun(questRun), helpers(helpers)
    {
    }

    // What was told since the last time.
    void Deliver();

    // The quest has ended, and the next one isn't concerned.
    void Forget() { reports.clear(); }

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
    void AddScore(int score) override; // heard at once: the running task tells it, maybe as its last deed
    void BossKilledAction(int bossID) override;

private:
    // A name may be gone by then.
    template <class Value>
    using Kept = std::conditional_t<std::is_same_v<Value, std::string_view>, std::string, std::remove_cvref_t<Value>>;

    // An event and what is told with it.
    template <class... Values>
    struct Report
    {
        void (IQuestAction::*event)(Values...);
        std::tuple<Kept<Values>...> values;
    };
    using AnyReport = std::variant<Report<>, Report<int>, Report<bool, int>, Report<const Vector3&>,
                                   Report<int, std::string_view>, Report<std::string_view, int>,
                                   Report<int, int, float, float>, Report<int, int, const Vector3&, FractionType>,
                                   Report<int, int, const Vector3&, FractionType, float, float>>;

    template <class... Values>
    void Keep(void (IQuestAction::*event)(Values...), std::type_identity_t<Values>... values);
    template <class... Values>
    void Tell(void (IQuestAction::*event)(Values...), std::type_identity_t<Values>... values) const;

    QuestRun& questRun;
    const std::vector<Helper*>& helpers;
    std::vector<AnyReport> reports;
    std::vector<AnyReport> dueReports;
};
