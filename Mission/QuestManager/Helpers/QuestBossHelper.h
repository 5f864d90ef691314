#pragma once

#include "Engine/Maths/Quaternion.h"
#include "Mission/QuestManager/Helpers/Helper.h"

#include <string_view>
#include <vector>

// The bosses of a quest.
class QuestBossHelper final : public Helper
{
public:
    // Returns the ID.
    int SpawnQuestBoss(std::string_view bossName, const Vector3& position, const Quaternion& rotation);

    bool IsIDQuestBoss(int id) const;
    int GetSpawnedQuestBossCount() const { return static_cast<int>(idCache.size()); }

    // False when it is not the quest's.
    bool RemoveBossFromQuest(int id);
    void RemoveAllBossesFromQuest();

    // The dead fall, and go by themselves.
    void ForgetBoss(int id) { std::erase(idCache, id); }

    void ResetHelper() override { RemoveAllBossesFromQuest(); }

private:
    std::vector<int> idCache; // in the order in which they came
};
