/*
 * Declares melee target lookup over integer ids: callers ask by place and distance, or by an id
 * they already hold.
 */
#pragma once

#include "Bindero/Core/Inject.h"
#include "Mission/NPC/IMeleeTargetManager.h"

#include <map>

class IBaseNPCPresenter;
class IBossManager;
class INPCManager;
class IPedestrianManager;

class MeleeTargetManager final : public Component, public IMeleeTargetManager
{
public:
    /* The result comes back through targets, not as a return value. */
    void GetTargetsInRange(const Vector3& position, float distance, std::vector<int>& targets) override;
    float GetDistanceToTarget(int targetId, const Vector3& position) override;
    bool IsAttacking(int targetId, int victimId) const override;
    bool IsAttackerDown(const Vector3& position, float distance, int victimId) override;
    SceneObject* GetTargetTransform(int targetId) const override;

    Inject<INPCManager> npcManager;
    Inject<IPedestrianManager> pedestrianManager;
    Inject<IBossManager> bossManager;

private:
    /* Plain pointers, so dropping an entry doesn't delete its presenter. */
    std::map<int, IBaseNPCPresenter*> presenters;
};
