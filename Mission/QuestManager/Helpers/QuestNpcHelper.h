#pragma once

#include "Engine/Maths/Quaternion.h"
#include "Mission/NPC/NPCEnums.h"
#include "Mission/QuestManager/Helpers/Helper.h"

#include <string_view>

// The characters of a quest. They are on the map and stay when their part of the city goes to sleep.
class QuestNpcHelper final : public Helper
{
public:
    // Returns the ID.
    int SpawnQuestNPC(std::string_view npcName, const Vector3& position, const Quaternion& rotation,
                      NPCBehaviourType behaviour);

    void SetBehaviour(int id, NPCBehaviourType behaviour);

    bool IsIDQuestNPC(int id) const;
    bool IsPeaceful(int id) const; // somebody of the quest who is no enemy
    int GetSpawnedQuestNPCCount() const { return static_cast<int>(idCache.size()); }

    // In the order in which they came. Changes with every character that comes and goes.
    const std::vector<int>& GetIdCache() const { return idCache; }

    // One who is dead or gone without the quest having noticed, -1 when there is none.
    int FindLost() const;

    // Removes the character when forced, else, or where that can't be, sends it away. False when it is not the quest's.
    bool RemoveNpcFromQuest(int id, bool forcedRemove);
    void RemoveAllNpcsFromQuest();

    // All who live in the city, not only those of the quest.
    std::vector<int> GetNpcIds(FractionType fraction) const;

    // Where others aim at it; none when it is not there.
    SceneObject* GetTargetNpcTransform(int id) const;

    void ResetHelper() override { RemoveAllNpcsFromQuest(); }

private:
    std::vector<int> idCache;
};
