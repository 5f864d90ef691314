/*
 * Answers as if no quest were running and lets each request to start, finish or fail one pass
 * without effect. Lookups give null or false, so callers take their path for a missing quest. As
 * nothing is stored, the answers stay the same whatever was called before.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"

// Knows no quests.
class StandinQuestManager final : public Component, public IQuestManager, public IQuestAction
{
public:
    void FinishQuest(const Quest&, bool) override {}
    void CompleteCurrentQuest() override {}
    void FailCurrentQuest() override {}
    void AbortCurrentQuest(bool) override {}
    bool IsQuestFinished(std::string_view) const override { return false; }
    const std::vector<Vector3>* GetQuestVehicleWayPoints(int) const override { return nullptr; }
    const IBaseMapInfo* GetQuestMapInfo(int) const override { return nullptr; }
    const IBaseMapInfo* GetCurrentQuestInfo() override { return nullptr; }
    bool StartQuestFromMap(int) override { return false; }
    void StartPreparedQuest() override {}
    void ResetPreparedQuest() override {}
    Vector3 GetQuestActorPosition(int) const override { return {}; }
    Quaternion GetQuestActorRotation(int) const override { return {}; }
    bool IsQuestActorAllRight(int) const override { return false; }
    void GiveRewardItemsForQuest(const std::vector<QuestReward>&) override {}
    // The float is left as it was, so a caller may read it after true and not after false.
    bool GetQuestTimer(float&) const override { return false; }
    // Actions go to this same object, whose own empty methods swallow them. The reference lives as
    // long as the component.
    IQuestAction& GetActionReceiver() override { return *this; }
    bool HasQuest() const override { return false; }
    int GetMaximumAmountOfMarks() const override { return 3; }
    bool IsIDQuestVehicle(int) const override { return false; }
    QuestWeaponInfo GetQuestInfo() const override { return {}; }
    // Unlike the other yes-or-no answers this one is true, so driving isn't held back for want of
    // a quest.
    bool IsCarAccelerationAllowed() const override { return true; }
};
static const ComponentClass<StandinQuestManager> componentClass{"QuestManager", Singleton};
