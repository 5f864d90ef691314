#include "Mission/Actor/ArmedPlayerActor.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Player/PlayerModelHelper.h"

namespace
{
constexpr int shootHash = AnimatorHash("Shoot");
constexpr int armedHasWeaponHash = AnimatorHash("HasWeapon");
constexpr int reloadHash = AnimatorHash("Recharge");
constexpr double JustShotTime = 0.5; // seconds
constexpr float LoweringTime = 0.2f; // seconds, from aiming to hanging arms
}

ArmedPlayerActor::ArmedPlayerActor() = default;
ArmedPlayerActor::~ArmedPlayerActor() = default;

void ArmedPlayerActor::TakeWeapon(std::optional<int> sideLimit)
{
    if (!ikController)
        ikController.emplace(*context);
    ikController->Init();
    yLimit = sideLimit;
    hasRangeWeapon = false;
    if (const IWeapon* weapon = inventoryManager->GetCurrentWeapon())
        ApplyWeapon(*weapon);
    Listen<ChangeCurrentWeaponEvent>(*inventoryManager, &ArmedPlayerActor::OnWeaponChanged);
    Listen<StartReloadEvent>(*inventoryManager, &ArmedPlayerActor::OnReloadStarted);
    Listen<EndReloadEvent>(*inventoryManager, &ArmedPlayerActor::OnReloadEnded);
    Listen<PlayerShootEvent>(*playerShootManager, &ArmedPlayerActor::OnShot);
}

// A mode may end before it has taken the weapon.
void ArmedPlayerActor::OnStop()
{
    if (!ikController)
        return;
    if (yLimit)
        ikController->ResetCurrentYLimit();
    ikController->DeInit();
}

void ArmedPlayerActor::ProcessPlayerAnimatorIK(int layerIndex)
{
    if (ikController)
        ikController->ProcessPlayerAnimatorIK(layerIndex);
}

void ArmedPlayerActor::ApplyWeapon(const IWeapon& weapon)
{
    hasRangeWeapon = weapon.weaponType != WeaponType::Melee;
    IPlayerPresenter& body = playerManager->GetCurrentPlayerPresenter();
    body.ShowWeapon(true); // the last one may have been hidden
    body.GetAnimator().SetBool(armedHasWeaponHash, hasRangeWeapon);
    if (!hasRangeWeapon)
        ikController->SetIKWeight(0.0f);
    ikController->SetWeaponConfig(weapon);
    if (yLimit)
        ikController->ChangeCurrentYLimit(*yLimit);
}

bool ArmedPlayerActor::HasJustShot() const
{
    return Time::Now() < lastShotTime + JustShotTime;
}

void ArmedPlayerActor::UpdateWeaponAim(bool isAiming)
{
    ikController->SetPlayerLookAtDirection(cameraManager->IsCurrentModeForPlayer()
                                               ? cameraManager->GetGameCameraForward()
                                               : playerManager->GetPlayerTransform().Forward());
    if (hasRangeWeapon)
    {
        ikController->ProcessUpdate();
        // What comes out of the muzzle follows it. But whom he talks to, while time stands still, isn't aimed at, and
        // what is lowered stays so.
        const bool isStillFiring = HasJustShot() && Time::Scale() > 0.0f && ikController->IKWeight() == 1.0f;
        const float lowered = ikController->IKWeight() - Time::UnscaledDelta() / LoweringTime;
        ikController->SetIKWeight(isAiming || isStillFiring ? 1.0f : lowered);
    }
}

void ArmedPlayerActor::DrawShadow()
{
    const IPlayerPresenter& body = playerManager->GetCurrentPlayerPresenter();
    fakeShadowManager->DrawShadow(playerManager->GetPlayerID(), FakeShadowRuntimeData(body.GetTransform()),
                                  body.GetModelHelper()->ShadowSettings());
}

void ArmedPlayerActor::FrameBody()
{
    const IPlayerPresenter& body = playerManager->GetCurrentPlayerPresenter();
    const Bounds bounds = body.GetMainCollider()->WorldBounds();
    cameraManager->SetFollowTargetBounds(body.GetTransform().ToLocalPoint(bounds.centre), bounds.Size());
}

void ArmedPlayerActor::OnWeaponChanged(const InventoryEventParametrs& parametrs)
{
    soundManager->Play("Weapon/ChooseGun", playerManager->GetPlayerTransform(), 1.0f);
    lastShotTime = Never;
    if (parametrs.weaponParametrs.newCurrentWeapon)
        ApplyWeapon(*parametrs.weaponParametrs.newCurrentWeapon);
}

void ArmedPlayerActor::OnShot(const PlayerShootEventParametrs& parametrs)
{
    if (parametrs.weapon != inventoryManager->GetCurrentWeapon())
        return; // the eyes or a vehicle's gun, which the hands don't feel
    lastShotTime = Time::Now();
    playerManager->GetCurrentPlayerPresenter().GetAnimator().SetTrigger(shootHash);
    ikController->SetHitPostion(parametrs.hitPosition);
    ikController->PlayerShoot();
}

void ArmedPlayerActor::OnReloadStarted(const InventoryEventParametrs&)
{
    playerManager->GetCurrentPlayerPresenter().GetAnimator().SetTrigger(reloadHash);
    ikController->PlayerRecharge();
    if (const auto* weapon = dynamic_cast<const RangeWeaponInfo*>(inventoryManager->GetCurrentWeaponInfo()))
        soundManager->Play(weapon->rechargeSound, playerManager->GetPlayerTransform(), 1.0f);
}

void ArmedPlayerActor::OnReloadEnded(const InventoryEventParametrs&)
{
    playerManager->GetCurrentPlayerPresenter().GetAnimator().ResetTrigger(reloadHash);
}
