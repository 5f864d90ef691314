/*
 * Begins, drives and ends effects on their targets. AddStatus leads to AddController, which renews
 * a running effect of the same name or, if the interaction table allows it, starts a new one.
 * Ending only marks an entry and tells the receiver; a later physics step takes it out of the
 * list, so indices stay valid while receivers call back. The controllers taken out become spares
 * for new effects with the same info.
 */
#include "Common/StatusEffects/StatusEffectManager.h"

#include "Common/StatusEffects/IStatusEffectReceiverManager.h"
#include "Common/StatusEffects/StatusEffectInfo.h"
#include "Common/StatusEffects/StatusEffectInteractionTable.h"
#include "Common/StatusEffects/StatusEffectType.h"

#include <algorithm>

static const ComponentClass<StatusEffectManager> componentClass{"StatusEffectManager", Singleton};

// Whoever is told of an effect may begin and end others, so no loop here holds on to a place in the list.

void StatusEffectManager::Describe(Fields& fields)
{
    fields("statusEffectInteractionTable", statusEffectInteractionTable);
}

// Begin

void StatusEffectManager::AddStatus(std::string_view effectType, int targetID, int ownerID, const Vector3& effectPos)
{
    const auto* info = databaseManager->FindInfo<StatusEffectInfo>(effectType);
    if (!info ||
        universalDialer->Dial<IStatusEffectReceiverManager>(targetID).IsIgnoreStatusEffect(targetID, effectType))
        return;
    AddController(*info, targetID, ownerID, effectPos);
    if (!info->applyToChildsIds)
        return;
    // Taken out of the member to reuse its memory. An AddStatus made by a receiver during the loop
    // then can't alter this list.
    std::vector<int> children = std::move(childrenIds);
    if (universalDialer->Dial<IDialableManager>(targetID).GetChildrensIds(targetID, children))
        for (int child : children)
            AddController(*info, child, ownerID, effectPos);
    childrenIds = std::move(children);
}

void StatusEffectManager::AddController(const StatusEffectInfo& info, int targetID, int ownerID,
                                        const Vector3& effectPos)
{
    // A renewal skips the interaction table, so effects that came later can't block it.
    if (const Running* same = Find(targetID, info.statusEffectName))
        return same->controller->ResetStatusEffect();
    if (statusEffectInteractionTable)
    {
        const auto isOnTarget = [&](const Running& effect) { return effect.targetID == targetID && !effect.isEnded; };
        // Blocks are checked before anything is removed, so a refused effect ends nothing.
        for (const Running& effect : running)
            if (isOnTarget(effect) &&
                statusEffectInteractionTable->IsBlocked(info.statusEffectName, effect.info->statusEffectName))
                return;
        for (size_t i = running.size(); i-- > 0;)
            if (isOnTarget(running[i]) &&
                statusEffectInteractionTable->IsRemoved(info.statusEffectName, running[i].info->statusEffectName))
                End(i);
    }
    // Listed before InitStatusEffect, which may call the receiver, so the effect already counts as
    // active then. The reference is to the controller itself, which stays put when the list grows.
    IStatusEffectController& controller = *running.emplace_back(targetID, &info, TakeController(info)).controller;
    controller.InitStatusEffect(targetID, ownerID, info, *universalDialer, effectPos);
}

std::unique_ptr<IStatusEffectController> StatusEffectManager::TakeController(const StatusEffectInfo& info)
{
    // Matched by the info's address, since the info decides the controller's class.
    const auto found = std::ranges::find(spare, &info, &Running::info);
    if (found == spare.end())
        return info.GetController();
    auto controller = std::move(found->controller);
    std::swap(*found, spare.back());
    spare.pop_back();
    return controller;
}

// Last

void StatusEffectManager::Frame()
{
    for (size_t i = 0; i < running.size(); ++i)
        if (!running[i].isEnded)
            running[i].controller->UpdateStatusEffect();
}

void StatusEffectManager::PhysicsStep()
{
    for (size_t i = running.size(); i-- > 0;)
        if (running[i].controller->IsComplete())
            End(i);
    ClearEnded();
    // The count is taken beforehand, so effects begun during this loop wait for the next step.
    for (size_t i = 0, count = running.size(); i < count; ++i)
        if (!running[i].isEnded)
            running[i].controller->FixedUpdateStatusEffect();
}

// End

void StatusEffectManager::End(size_t index)
{
    // Marked first, so a receiver that asks no longer sees the effect, and a second End does
    // nothing.
    if (!std::exchange(running[index].isEnded, true))
        running[index].controller->RemoveStatusEffect();
}

void StatusEffectManager::ClearEnded()
{
    size_t kept = 0;
    // Moves kept effects forward in their order: of running, ended, running, the third takes the
    // second place and the last place is erased.
    for (Running& effect : running)
        if (effect.isEnded)
            spare.push_back(std::move(effect));
        else if (Running& place = running[kept++]; &place != &effect)
            place = std::move(effect);
    running.erase(running.begin() + kept, running.end());
}

void StatusEffectManager::RemoveAllTargetStatusEffects(int targetID)
{
    // The size is read anew each time, so effects that a receiver begins on this target meanwhile
    // end too.
    for (size_t i = 0; i < running.size(); ++i)
        if (running[i].targetID == targetID)
            End(i);
}

// Answers

const StatusEffectManager::Running* StatusEffectManager::Find(int targetID, std::string_view effectType) const
{
    for (const Running& effect : running)
        if (effect.targetID == targetID && !effect.isEnded && effect.info->statusEffectName == effectType)
            return &effect;
    return nullptr;
}

void StatusEffectManager::GetStatuses(int id, std::vector<std::string>& statuses) const
{
    statuses.clear();
    for (const Running& effect : running)
        if (effect.targetID == id && !effect.isEnded)
            statuses.push_back(effect.info->statusEffectName);
}

bool StatusEffectManager::IsThisStatusActive(int id, std::string_view effectType) const
{
    return Find(id, effectType) != nullptr;
}
