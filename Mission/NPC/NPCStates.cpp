// How characters of NPCManager go from one state to another, and exchange their bodies on the way.
#include "Common/Pool/IPoolManager.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorController.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/NPC/DummyNPCPresenter.h"
#include "Mission/NPC/NPCManager.h"
#include "Mission/NPC/RagdollNPCPresenter.h"
#include "Mission/NPC/SmartNPCPresenter.h"
#include "Mission/TrafficManager/ITrafficManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

void NPCManager::ChangeNPCState(NPCContainer& container, NPCState newState)
{
    if (container.currentState == newState)
        return;
    LeaveState(container);
    EnterState(container, newState);
    container.currentState = newState;
}

void NPCManager::LeaveState(NPCContainer& container)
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

void NPCManager::EnterState(NPCContainer& container, NPCState newState)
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

void NPCManager::EnterRagdoll(NPCContainer& container)
{
    container.controller.SetPresenter(nullptr);
    if (SetNPCNewPresenter(container, *settings.ragdollNPCPresenter))
    {
        container.presenter->ChangePresenterModel(*container.GetRequiredRagdoll(), container.status->FreezeAmount());
        KickRagdoll(container);
    }
    container.presenter->ToggleWeaponVisible(false);
    if (!container.status->isDead)
    {
        container.status->currentEqulibriumPoints = 0.0f;
        AddUnconscious(container);
    }
    container.ragdollController = std::make_unique<NPCRagdollController>(
        *this, container.presenter->GetAnimator(), container.presenter->GetTransform(),
        *container.presenter->GetModelHelper(), settings.ragdollWakeUpGroundLayerMask);
}

// Hands the model on to a body of another kind. False when it is of that kind already.
bool NPCManager::SetNPCNewPresenter(NPCContainer& container, const NPCPresenter& newPresenter)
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
    targets->BodyChanged(container.ID(), &container.presenter->GetTransform());
    return true;
}

void NPCManager::DressPresenter(NPCContainer& container, NPCState newState)
{
    // It may have lain there, also when somebody else had it.
    if (poolManager->TemplateOf(container.presenter->GetModel()) != container.Info().modelPrefab.Get())
        container.presenter->ChangePresenterModel(*container.Info().modelPrefab, container.status->FreezeAmount());
    container.presenter->SetAnimatorController(
        newState == NPCState::SitsInCar ? *settings.goToCarSmartAnimatorController : SmartAnimator(container));
}

const AnimatorController& NPCManager::SmartAnimator(const NPCContainer& container) const
{
    const AnimatorController* own = container.Info().smartOverrideAnimator;
    return own ? *own : *settings.defaultSmartAnimatorController;
}

void NPCManager::ReturnToUsualBehaviour(NPCContainer& container)
{
    if (container.currentState == NPCState::Ragdoll)
        return;
    container.presenter->SetAnimatorController(SmartAnimator(container));
    SetBehaviourToController(container, container.Info().preferedBehaviour);
}

AnimatorController& NPCManager::GetWaitingAnimation(NPCWaitingType waitingType) const
{
    const auto found = std::ranges::find(settings.waitingAnimators, waitingType, &NPCWaitingAnimators::type);
    if (found == settings.waitingAnimators.end())
        throw std::runtime_error(
            fmt::format("Not found NPC waiting animation with type: '{}'.", ::ToText(waitingType)));
    return *found->animator;
}

void NPCManager::AddUnconscious(NPCContainer& container)
{
    container.unconsciousEffectParameters.emplace(
        "NPCRagdolled/Unconscious", container.presenter->GetModelHelper()->GetBoneTransform(HumanBone::Head),
        Vector3{});
    vfxManager->PlayEffect(*container.unconsciousEffectParameters);
}

void NPCManager::RemoveUnconscious(NPCContainer& container)
{
    if (container.unconsciousEffectParameters)
        vfxManager->StopEffect(*container.unconsciousEffectParameters);
    container.unconsciousEffectParameters.reset();
}
