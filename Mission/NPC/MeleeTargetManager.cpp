#include "Mission/NPC/MeleeTargetManager.h"

#include "Engine/Objects/SceneObject.h"
#include "Mission/Boss/IBossManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/INPCPresenter.h"
#include "Mission/Pedestrian/IPedestrianManager.h"

#include <algorithm>

static const ComponentClass<MeleeTargetManager> componentClass{"MeleeTargetManager", Singleton};

void MeleeTargetManager::GetTargetsInRange(const Vector3& position, float distance, std::vector<int>& targets)
{
    targets.clear();
    const auto addFrom = [&](const auto& manager)
    {
        manager.GetPresenters(presenters);
        for (const auto& [id, presenter] : presenters)
            if (!presenter->IsRagdoll() && !pedestrianManager->IsQuestActor(id) &&
                Distance(presenter->GetTransform().Position(), position) <= distance)
                targets.push_back(id);
    };
    addFrom(*npcManager);
    addFrom(*pedestrianManager);
    addFrom(*bossManager);
}

float MeleeTargetManager::GetDistanceToTarget(int targetId, const Vector3& position)
{
    presenters.clear();
    if (npcManager->IsContainsParentId(targetId))
        npcManager->GetPresenters(presenters);
    else if (pedestrianManager->IsContainsParentId(targetId))
        pedestrianManager->GetPresenters(presenters);
    const auto found = presenters.find(targetId);
    return found == presenters.end() ? INFINITY : Distance(found->second->GetTransform().Position(), position);
}

bool MeleeTargetManager::IsAttacking(int targetId, int victimId) const
{
    return npcManager->IsNPCAttacking(targetId, victimId) || bossManager->GetTargetTransform(targetId);
}

bool MeleeTargetManager::IsAttackerDown(const Vector3& position, float distance, int victimId)
{
    npcManager->GetPresenters(presenters);
    return std::ranges::any_of(presenters,
                               [&](const auto& entry)
                               {
                                   const auto& [id, presenter] = entry;
                                   return presenter->IsRagdoll() &&
                                          Distance(presenter->GetTransform().Position(), position) <= distance &&
                                          IsAttacking(id, victimId);
                               });
}

SceneObject* MeleeTargetManager::GetTargetTransform(int targetId) const
{
    if (SceneObject* character = npcManager->GetTargetTransform(targetId))
        return character;
    if (SceneObject* pedestrian = pedestrianManager->GetTargetTransform(targetId))
        return pedestrian;
    return bossManager->GetTargetTransform(targetId);
}
