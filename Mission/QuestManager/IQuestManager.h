#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Quaternion.h"
#include "Global/Storage/Reward.h"

#include <string>
#include <string_view>
#include <vector>

class IBaseMapInfo;
class IQuestAction;
class Quest;

struct QuestReward : Reward
{
};

struct QuestWeaponInfo
{
    std::string questId;
    bool lockChangeWeapon = false;
    std::string weaponName;
};

// At most one quest runs at a time.
class IQuestManager : public virtual IBean
{
public:
    // Told by the quest itself.
    virtual void FinishQuest(const Quest& quest, bool isCompleted) = 0;

    // End the running quest, if any.
    virtual void CompleteCurrentQuest() = 0;
    virtual void FailCurrentQuest() = 0;
    virtual void AbortCurrentQuest(bool needRestart) = 0;

    // At any time of the player's life.
    virtual bool IsQuestFinished(std::string_view questId) const = 0;

    // None when the quest set none for this vehicle.
    virtual const std::vector<Vector3>* GetQuestVehicleWayPoints(int id) const = 0;

    // What the map says about a quest that can be started, and about the running one; none when there isn't one.
    virtual const IBaseMapInfo* GetQuestMapInfo(int questMapId) const = 0;
    virtual const IBaseMapInfo* GetCurrentQuestInfo() = 0;
    virtual bool StartQuestFromMap(int questMapId) = 0;

    // The player prepares for a quest in the shop.
    virtual void StartPreparedQuest() = 0;
    virtual void ResetPreparedQuest() = 0;

    // Characters that offer quests.
    virtual Vector3 GetQuestActorPosition(int index) const = 0;
    virtual Quaternion GetQuestActorRotation(int index) const = 0;
    virtual bool IsQuestActorAllRight(int index) const = 0;

    virtual void GiveRewardItemsForQuest(const std::vector<QuestReward>& rewards) = 0;

    // False when there is no countdown.
    virtual bool GetQuestTimer(float& timeLeft) const = 0;

    // Tell it what happens. The quest answers a moment later, never before the call returns.
    virtual IQuestAction& GetActionReceiver() = 0;

    virtual bool HasQuest() const = 0;

    // On the screen at once.
    virtual int GetMaximumAmountOfMarks() const = 0;

    virtual bool IsIDQuestVehicle(int id) const = 0;

    // Of the running quest, else empty.
    virtual QuestWeaponInfo GetQuestInfo() const = 0;

    virtual bool IsCarAccelerationAllowed() const = 0;
};
