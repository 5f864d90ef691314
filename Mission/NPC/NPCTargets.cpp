#include "Mission/NPC/NPCTargets.h"

#include "Engine/Time/Time.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Fraction/IFractionManager.h"
#include "Mission/NPC/NPCCast.h"
#include "Mission/Pedestrian/IPedestrianManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"

#include <algorithm>

namespace
{
constexpr float FoundTargetLifeTime = 1.0f; // seconds
constexpr float SelectTargetRange = 60.0f;  // metres
constexpr float PriorityForHostileTarget = 1.1f;
constexpr float PriorityForAttackerTarget = 1.5f;
constexpr float PriorityForNonAttackers = -0.5f;
constexpr float PriorityForActiveTarget = 0.5f;
constexpr float PriorityForPassiveTarget = -0.5f;
constexpr float PriorityForBattlefieldMember = 0.5f;
constexpr float PriorityForCriminalStar = 5.0f;
constexpr float PriorityForTargetInFrontVision = 0.5f;
constexpr float PriorityForTargetOutFrontVision = -0.5f;
constexpr float PriorityForPlayerTarget = 0.1f;
}

NPCTargets::NPCTargets() = default;

void NPCTargets::Refresh(const NPCCast& cast)
{
    npcTargets.clear();
    npcTargets.push_back({.id = playerManager->GetPlayerID(),
                          .transform = &playerManager->GetPlayerTransform(),
                          .shootOffset = currentActorProcessor->GetNPCTargetOffset(),
                          .fraction = FractionType::Player,
                          .targetState = currentActorProcessor->IsCurrentActorHasVehicle() ? NPCTargetState::InVehicle
                                                                                           : NPCTargetState::Active});
    for (NPCContainer& container : cast.All())
        if (!container.status->isDead)
            npcTargets.push_back({.id = container.ID(),
                                  .transform = &container.presenter->GetTransform(),
                                  .shootOffset = container.Info().npcShootOffset,
                                  .fraction = container.Info().fraction,
                                  .targetState = container.currentState == NPCState::Smart ? NPCTargetState::Active
                                                                                           : NPCTargetState::Passive});
    pedestrianManager->FillNPCTargetsList(npcTargets);
}

void NPCTargets::Meet(NPCContainer& container, int battlefield)
{
    battlefieldMembers.clear();
    battlefieldManager->GetBattlefieldMembers(battlefield, battlefieldMembers);
    std::vector<int>& known = container.battlefieldMembers;
    for (const BattlefieldMemberInfo& member : battlefieldMembers)
        if (std::ranges::find(known, member.memberID) == known.end())
            known.push_back(member.memberID);
}

NPCTarget NPCTargets::Best(const NPCContainer& container)
{
    const auto now = static_cast<float>(Time::Now());
    if (const NPCTarget* last = lastFoundTargets.Find(container.ID());
        last && last->transform && now - last->foundTime <= FoundTargetLifeTime)
        return *last;

    NPCTarget best;
    float bestPriority = 0.0f;
    for (const NPCTarget& target : npcTargets)
        if (const float priority = Priority(container, target); priority > bestPriority)
        {
            bestPriority = priority;
            best = target;
        }
    if (!best.transform)
    {
        lastFoundTargets.Remove(container.ID());
        return {};
    }
    best.foundTime = now;
    return lastFoundTargets[container.ID()] = best;
}

void NPCTargets::BodyChanged(int id, SceneObject* body)
{
    const auto update = [id, body](NPCTarget& target)
    {
        if (target.id == id)
            target.transform = body;
    };
    std::ranges::for_each(npcTargets, update);
    lastFoundTargets.ForEach(update);
}

void NPCTargets::Forget(int id)
{
    lastFoundTargets.Remove(id);
    BodyChanged(id, nullptr);
}

float NPCTargets::Priority(const NPCContainer& container, const NPCTarget& target) const
{
    const FractionType fraction = container.Info().fraction;
    const Relation relation = fractionManager->GetRelation(fraction, target.fraction);
    if (target.id == container.ID() || !target.transform || relation == Relation::Friendly)
        return -1.0f;
    const SceneObject& body = container.presenter->GetTransform();
    const Vector3 toTarget = (target.transform->Position() - body.Position()).Flat();
    const float distance = toTarget.Length();
    if (distance > SelectTargetRange)
        return -1.0f;

    float priority =
        container.status->IsWasAttackedByID(target.id) ? PriorityForAttackerTarget : PriorityForNonAttackers;
    if (relation == Relation::Hostile)
        priority += PriorityForHostileTarget;
    if (std::ranges::find(container.battlefieldMembers, target.id) != container.battlefieldMembers.end())
        priority += PriorityForBattlefieldMember;
    priority += target.targetState == NPCTargetState::Passive ? PriorityForPassiveTarget : PriorityForActiveTarget;

    const bool isPlayer = target.fraction == FractionType::Player;
    if (fraction == FractionType::Police && isPlayer)
    {
        const int stars = policeManager->CurrentCriminalStars();
        priority += PriorityForCriminalStar * static_cast<float>(stars > 0 ? stars : -1);
    }
    if (priority <= 0.0f)
        return priority;
    priority += 1.0f - distance / SelectTargetRange;
    priority +=
        body.ToLocalDirection(toTarget).z >= 0.0f ? PriorityForTargetInFrontVision : PriorityForTargetOutFrontVision;
    return isPlayer && priority > 0.0f ? priority + PriorityForPlayerTarget : priority;
}
