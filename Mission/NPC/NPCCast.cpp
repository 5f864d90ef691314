#include "Mission/NPC/NPCCast.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorController.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Physics/PhysicsMaterial.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Common/ModelUtils.h"
#include "Mission/NPC/DummyNPCPresenter.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCTargets.h"
#include "Mission/NPC/RagdollNPCPresenter.h"
#include "Mission/NPC/SmartNPCPresenter.h"
#include "Mission/TrafficManager/ITrafficManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace
{
constexpr double NPCLastHitLiveTime = 1.0;    // seconds
constexpr float NPCRagdollKickForce = 250.0f; // newton seconds
constexpr float AerostatAccelerationMultiplier = 15.0f;
constexpr float AerostatFollowAccelerationMultiplier = 1.0f;
}

NPCCast::NPCCast(NPCTargets& newTargets) : targets(newTargets) {}

void NPCCast::NPCWaitingAnimators::Describe(Fields& fields)
{
    fields("type", type);
    Required(fields)("animator", animator);
}

void NPCCast::Describe(Fields& fields)
{
    Required(fields)("dummyPresenterPrefab", settings.dummyPresenterPrefab);
    Required(fields)("smartPresenterPrefab", settings.smartPresenterPrefab);
    Required(fields)("ragdollNPCPresenter", settings.ragdollNPCPresenter);
    Required(fields)("defaultSmartAnimatorController", settings.defaultSmartAnimatorController);
    Required(fields)("goToCarSmartAnimatorController", settings.goToCarSmartAnimatorController);
    fields("waitingAnimators", settings.waitingAnimators);
    fields("highFrictionMaterial", settings.highFrictionMaterial);
    fields("zeroFrictionMaterial", settings.zeroFrictionMaterial);
    fields("groundLayerMask", settings.groundLayerMask);
    fields("ragdollWakeUpGroundLayerMask", settings.ragdollWakeUpGroundLayerMask);
}

// Coming and going

NPCContainer& NPCCast::Add(std::unique_ptr<NPCContainer> newcomer, SceneObject& model)
{
    NPCContainer& added = all.Add(std::move(newcomer));
    newModel = &model;
    ChangeState(added, NPCState::Smart);
    return added;
}

std::shared_ptr<NPCStatus> NPCCast::Release(NPCContainer& container, SceneObject*& model)
{
    LeaveState(container);
    statusEffectManager->RemoveAllTargetStatusEffects(container.ID());
    model = container.presenter->GetModel();
    container.controller.SetPresenter(nullptr);
    model->SetParent(nullptr);
    container.presenter->DeInit();
    poolManager->ReturnToPool(&container.presenter->GetRootGameObject());

    targets.Forget(container.ID());
    all.Remove(container);
    return container.status;
}

void NPCCast::Remove(NPCContainer& container)
{
    SceneObject* model = nullptr;
    Release(container, model);
    poolManager->ReturnToPool(model);
}

// From one state to another

void NPCCast::ChangeState(NPCContainer& container, NPCState newState)
{
    if (container.currentState == newState)
        return;
    LeaveState(container);
    EnterState(container, newState);
    container.currentState = newState;
}

void NPCCast::LeaveState(NPCContainer& container)
{
    if (container.currentState == NPCState::SitsInCar)
    {
        static_cast<SmartNPCPresenter*>(container.presenter)->GetRigidbody()->SetKinematic(false);
        trafficManager->CancelBoarding(container.putInCarController->VehicleID());
        container.putInCarController.reset();
    }
    else if (container.currentState == NPCState::Ragdoll)
        RemoveUnconscious(container);
    else if (container.currentState == NPCState::Aerostat)
        RemoveAerostat(container);
}

void NPCCast::EnterState(NPCContainer& container, NPCState newState)
{
    switch (newState)
    {
    case NPCState::Waiting:
        container.controller.SetPresenter(nullptr);
        SetNPCNewPresenter(container, *settings.dummyPresenterPrefab);
        container.presenter->SetAnimatorController(GetWaitingAnimation(container.Info().waitingAnimType));
        container.presenter->ToggleWeaponVisible(false);
        break;
    case NPCState::Smart:
    case NPCState::SitsInCar:
        if (SetNPCNewPresenter(container, *settings.smartPresenterPrefab))
            DressPresenter(container, newState);
        container.controller.SetPresenter(static_cast<SmartNPCPresenter*>(container.presenter));
        container.presenter->ToggleWeaponVisible(newState == NPCState::Smart);
        break;
    case NPCState::Ragdoll:
        EnterRagdoll(container);
        break;
    case NPCState::Aerostat:
        FillAerostat(container);
        break;
    default:
        break;
    }
}

void NPCCast::EnterRagdoll(NPCContainer& container)
{
    container.controller.SetPresenter(nullptr);
    if (SetNPCNewPresenter(container, *settings.ragdollNPCPresenter))
    {
        container.presenter->ChangePresenterModel(*container.GetRequiredRagdoll(), container.status->FreezeAmount());
        FlyFromLastHit(container);
    }
    container.presenter->ToggleWeaponVisible(false);
    if (!container.status->isDead)
    {
        container.status->currentEqulibriumPoints = 0.0f;
        AddUnconscious(container);
    }
    container.ragdollController = std::make_unique<NPCRagdollController>(
        *npcManager, container.presenter->GetAnimator(), container.presenter->GetTransform(),
        *container.presenter->GetModelHelper(), settings.ragdollWakeUpGroundLayerMask);
}

// Bodies

// Hands the model on to a body of another kind. False when it is of that kind already.
bool NPCCast::SetNPCNewPresenter(NPCContainer& container, const NPCPresenter& newPresenter)
{
    NPCPresenter* old = container.presenter;
    if (old && &old->Class() == &newPresenter.Class())
        return false;
    SceneObject* model = old ? old->GetModel() : std::exchange(newModel, nullptr);
    if (!model)
        throw std::runtime_error("There is no model for this NPC");
    model->SetParent(nullptr);
    if (old)
    {
        old->DeInit();
        poolManager->ReturnToPool(&old->GetRootGameObject());
    }
    container.presenter = &poolManager->GetFromPool<NPCPresenter>(newPresenter, model->Position(), model->Rotation());
    container.presenter->Setup(*context, *model, container.Info().animatorAvatar, container.ID(),
                               container.status->FreezeAmount());
    targets.BodyChanged(container.ID(), &container.presenter->GetTransform());
    return true;
}

void NPCCast::DressPresenter(NPCContainer& container, NPCState newState)
{
    // It may have lain there, also when somebody else had it.
    if (poolManager->TemplateOf(container.presenter->GetModel()) != container.Info().modelPrefab.Get())
    {
        container.presenter->ChangePresenterModel(*container.Info().modelPrefab, container.status->FreezeAmount());
        container.presenter->GetAnimator().BlendFromPose(); // as he got up
    }
    container.presenter->SetAnimatorController(
        newState == NPCState::SitsInCar ? *settings.goToCarSmartAnimatorController : SmartAnimator(container));
}

void NPCCast::MoveAsUsual(NPCContainer& container) const
{
    container.presenter->SetAnimatorController(SmartAnimator(container));
}

const AnimatorController& NPCCast::SmartAnimator(const NPCContainer& container) const
{
    const AnimatorController* own = container.Info().smartOverrideAnimator;
    return own ? *own : *settings.defaultSmartAnimatorController;
}

AnimatorController& NPCCast::GetWaitingAnimation(NPCWaitingType waitingType) const
{
    const auto found = std::ranges::find(settings.waitingAnimators, waitingType, &NPCWaitingAnimators::type);
    if (found == settings.waitingAnimators.end())
        throw std::runtime_error(
            fmt::format("Not found NPC waiting animation with type: '{}'.", ::ToText(waitingType)));
    return *found->animator;
}

// Those who lie

void NPCCast::FlyFromLastHit(NPCContainer& container) const
{
    const LastHit& hit = container.status->lastHit;
    const std::vector<Rigidbody*>& bodies = container.presenter->GetModelHelper()->Rigidbodies();
    if (Time::Now() - hit.time >= NPCLastHitLiveTime || bodies.empty())
        return;
    ModelUtils::KickBody(bodies, hit.hitPosition, hit.hitDirection.Normalised() * NPCRagdollKickForce);
    if (container.status->isDead)
        container.status->npcDieTime = Time::Now();
}

void NPCCast::BecomeCorpse(NPCContainer& container) const
{
    container.ragdollController->SetStandUpState(false);
    RemoveUnconscious(container);
    const SceneObject* corpse = container.GetRequiredRagdoll();
    if (poolManager->TemplateOf(container.presenter->GetModel()) != corpse)
        container.presenter->ChangePresenterModel(*corpse, container.status->FreezeAmount());
}

void NPCCast::AddUnconscious(NPCContainer& container) const
{
    container.unconsciousEffectParameters.emplace(
        "NPCRagdolled/Unconscious", container.presenter->GetModelHelper()->GetBoneTransform(HumanBone::Head),
        Vector3{});
    vfxManager->PlayEffect(*container.unconsciousEffectParameters);
}

void NPCCast::RemoveUnconscious(NPCContainer& container) const
{
    if (container.unconsciousEffectParameters)
        vfxManager->StopEffect(*container.unconsciousEffectParameters);
    container.unconsciousEffectParameters.reset();
}

// Those who hang from a balloon

void NPCCast::FillAerostat(NPCContainer& container)
{
    container.aerostatController =
        std::make_unique<AerostatController>(AerostatAccelerationMultiplier, AerostatFollowAccelerationMultiplier);
    container.aerostatController->Init(aerostatManager->RegisterAerostat(container.ID(), *npcManager));
}

void NPCCast::RemoveAerostat(NPCContainer& container)
{
    if (Ballon* balloon = container.aerostatController->GetBallon())
        aerostatManager->RemoveBallon(*balloon);
    container.aerostatController.reset();
}
