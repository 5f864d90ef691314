#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"

#include "Common/Map/MapIconType.h"
#include "Mission/NPC/INPCManager.h"

#include <algorithm>

int QuestNpcHelper::SpawnQuestNPC(std::string_view npcName, const Vector3& position, const Quaternion& rotation,
                                  NPCBehaviourType behaviour)
{
    INPCManager& npcManager = questReferences->Get<INPCManager>();
    const int id = npcManager.SpawnSmartNPC(npcName, position, rotation);
    npcManager.SetNPCRemovableInactiveSector(id, false);
    SetBehaviour(id, behaviour);
    idCache.push_back(id);
    return id;
}

void QuestNpcHelper::SetBehaviour(int id, NPCBehaviourType behaviour)
{
    INPCManager& npcManager = questReferences->Get<INPCManager>();
    npcManager.SetNPCBehaviour(id, behaviour);
    if (behaviour != NPCBehaviourType::Dance)
        npcManager.SetMapIconForNPC(id, MapIconType::QuestSpawnedEnemyNPC);
}

bool QuestNpcHelper::IsIDQuestNPC(int id) const
{
    return std::ranges::find(idCache, id) != idCache.end();
}

bool QuestNpcHelper::IsPeaceful(int id) const
{
    return IsIDQuestNPC(id) &&
           questReferences->Get<INPCManager>().GetMapIconTypeForNPC(id) != MapIconType::QuestSpawnedEnemyNPC;
}

int QuestNpcHelper::FindLost() const
{
    const auto lost = std::ranges::find_if_not(idCache, [this](int id)
                                               { return questReferences->Get<INPCManager>().IsNPCAlive(id); });
    return lost == idCache.end() ? -1 : *lost;
}

bool QuestNpcHelper::RemoveNpcFromQuest(int id, bool forcedRemove)
{
    if (std::erase(idCache, id) == 0)
        return false;
    INPCManager& npcManager = questReferences->Get<INPCManager>();
    if (forcedRemove && npcManager.ForcedRemoveObjectByID(id))
        return true;
    npcManager.SetMapIconForNPC(id, MapIconType::None);
    npcManager.SetNPCBehaviour(id, NPCBehaviourType::Running);
    npcManager.SetNPCRemovableInactiveSector(id, true);
    return true;
}

void QuestNpcHelper::RemoveAllNpcsFromQuest()
{
    while (!idCache.empty())
        RemoveNpcFromQuest(idCache.front(), true);
}

std::vector<int> QuestNpcHelper::GetNpcIds(FractionType fraction) const
{
    const INPCManager& npcManager = questReferences->Get<INPCManager>();
    std::vector<int> ids = npcManager.GetNPCIDsByFraction(fraction);
    std::erase_if(ids, [&](int id) { return !npcManager.IsNPCAlive(id); });
    return ids;
}

SceneObject* QuestNpcHelper::GetTargetNpcTransform(int id) const
{
    return questReferences->Get<INPCManager>().GetTargetTransform(id);
}
