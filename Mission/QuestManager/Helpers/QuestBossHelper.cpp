#include "Mission/QuestManager/Helpers/QuestBossHelper.h"

#include "Mission/Boss/IBossManager.h"

#include <algorithm>

int QuestBossHelper::SpawnQuestBoss(std::string_view bossName, const Vector3& position, const Quaternion& rotation)
{
    idCache.push_back(questReferences->Get<IBossManager>().SpawnBoss(bossName, position, rotation));
    return idCache.back();
}

bool QuestBossHelper::IsIDQuestBoss(int id) const
{
    return std::ranges::find(idCache, id) != idCache.end();
}

bool QuestBossHelper::RemoveBossFromQuest(int id)
{
    if (std::erase(idCache, id) == 0)
        return false;
    questReferences->Get<IBossManager>().RemoveBoss(id);
    return true;
}

void QuestBossHelper::RemoveAllBossesFromQuest()
{
    while (!idCache.empty())
        RemoveBossFromQuest(idCache.front());
}
