#include "Mission/NPC/PlayerFightController.h"

#include "Common/Weapon/IWeapon.h"
#include "Mission/NPC/IMeleeTargetManager.h"

#include <algorithm>

namespace
{
constexpr float maxChaseDistance = 5.0f; // metres
constexpr float SelectTargetAngle = 30.0f;
constexpr float MaxSourceDistance = 3.0f;
}

PlayerFightController::PlayerFightController(IMeleeTargetManager* meleeTargetManager, IUniversalDialer& dialer,
                                             LayerMask groundLayerMask, ISoundManager& soundManager)
    : HumanoidFightController(dialer, groundLayerMask, soundManager), meleeTargetManager(meleeTargetManager)
{
}

void PlayerFightController::SourceInFrontPlayer(ISourceWithID& source)
{
    if (source.GetSourceOwnerType() != SourceOwnerType::NPC && std::ranges::count(targetsInFrontPlayer, &source) == 0)
        targetsInFrontPlayer.emplace_back(&source);
}

void PlayerFightController::SourceOutFrontPlayer(ISourceWithID& source)
{
    std::erase(targetsInFrontPlayer, &source);
}

SceneObject* PlayerFightController::GetTargetTransform() const
{
    return currentTarget == -1 ? nullptr : meleeTargetManager->GetTargetTransform(currentTarget);
}

void PlayerFightController::HitTarget(bool aggroOnly)
{
    if (MayHitTarget(aggroOnly) && curWeapon)
        SendHit(currentTarget, aggroOnly ? 0.0f : curWeapon->damage, curWeapon->equilibriumDamage);
}

// Stays with a target that is still near, unless it is a bystander and somebody attacks. Else takes the nearest
// attacker in front, then at the back, then the nearest of the others in front: whom the player doesn't face he doesn't
// mean. Bystanders are safe while an attacker gets up.
void PlayerFightController::SelectTarget()
{
    if (!meleeTargetManager)
        return;
    const Vector3 position = controlledTransform->Position();
    meleeTargetManager->GetTargetsInRange(position, maxChaseDistance, targets);
    const auto isAttacker = [this](int target) { return meleeTargetManager->IsAttacking(target, id); };
    const bool isAttacked = std::ranges::any_of(targets, isAttacker);
    if (!isAttacked && meleeTargetManager->IsAttackerDown(position, maxChaseDistance, id))
        targets.clear();
    std::erase_if(targets, [&](int target) { return !isAttacker(target) && !IsInFront(target); });
    if (std::ranges::count(targets, currentTarget) > 0 && isAttacker(currentTarget) == isAttacked)
        return;

    currentTarget = -1;
    float nearest = INFINITY;
    int bestRank = 0;
    for (const int target : targets)
    {
        const SceneObject* transform = meleeTargetManager->GetTargetTransform(target);
        if (!transform)
            continue;
        const float distance = Distance(transform->Position(), position);
        const int rank = 2 * isAttacker(target) + IsInFront(target);
        if (rank < bestRank || (rank == bestRank && distance >= nearest))
            continue;
        currentTarget = target;
        nearest = distance;
        bestRank = rank;
    }
}

bool PlayerFightController::IsInFront(int target) const
{
    const SceneObject* transform = meleeTargetManager->GetTargetTransform(target);
    if (!transform)
        return false;
    const Vector3 way = (transform->Position() - controlledTransform->Position()).Flat();
    return std::min(Angle(controlledTransform->Forward(), way), Angle(view.Flat(), way)) <= SelectTargetAngle;
}

// Who fights doesn't stand still while the player strikes.
float PlayerFightController::Leniency() const
{
    return 0.6f;
}

void PlayerFightController::TryOtherHit()
{
    if (!MayTryOtherHit())
        return;
    PlayHitSound();
    std::erase_if(targetsInFrontPlayer,
                  [this](const Ref<ISourceWithID>& source)
                  {
                      const SceneObject* root = source ? source->GetMainObjectTransform() : nullptr;
                      return !root || Distance(root->Position(), controlledTransform->Position()) > MaxSourceDistance;
                  });

    // What is hit may leave the list, or end the quest that lent the weapon.
    for (size_t i = targetsInFrontPlayer.size(); curWeapon && i-- > 0;)
        if (i < targetsInFrontPlayer.size() && targetsInFrontPlayer[i])
            SendHit(targetsInFrontPlayer[i]->GetID(), curWeapon->damage, 0.0f);
}
