#include "Mission/Ability/AbilityManager.h"

#include "Common/Ability/AbilityInfo.h"
#include "Common/Ability/BaseAbilityParametrs.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Time/Time.h"
#include "Mission/Ability/AbilityClass.h"

#include <algorithm>

static const ComponentClass<AbilityManager> componentClass{"AbilityManager", Singleton};

static void CheckAbilityInfo(const AbilityInfo& ability, AssetFaults& faults)
{
    AbilityClasses::Require(faults, "controllerType", ability.controllerType);
    for (const std::string& actor : ability.affectedActors)
        faults.Require(ComponentClassInfo::Find(actor), "affectedActors", fmt::format("there is no '{}'", actor));
}
static const AssetCheck<AbilityInfo> abilityInfoCheck{CheckAbilityInfo};

bool AbilityManager::AbilityContainer::HasButton() const
{
    return abilityInfo->isActiveAbility && slotIndex < static_cast<int>(UsedInputs.size());
}

void AbilityManager::PostResolved()
{
    OnEquipChange({EquipmentType::Ability});
    slotsManager->AddListener<SlotsEquipmentEvent>(this, &AbilityManager::OnEquipChange);
    currentActorProcessor->AddListener<PlayerActorChangeEvent>(this, &AbilityManager::OnActorChange);
    playerManager->AddListener<PlayerPresenterChangeEvent>(this, &AbilityManager::OnPresenterChange);
    inputManager->SubscribeToInputEvent(UsedInputs[0], this, &AbilityManager::OnInput<0>);
    inputManager->SubscribeToInputEvent(UsedInputs[1], this, &AbilityManager::OnInput<1>);
    inputManager->SubscribeToInputEvent(UsedInputs[2], this, &AbilityManager::OnInput<2>);
}

// Equipped abilities

void AbilityManager::OnEquipChange(const SlotsEquipmentEventParametrs& parametrs)
{
    if (parametrs.equipmentType != EquipmentType::Ability)
        return;
    std::vector<EquippedAbility> equipped;
    slotsManager->GetAllEqippedAbilities(equipped);

    Containers kept;
    Containers dropped = abilityContainers;
    Containers relevant;
    for (const auto& [info, slot] : equipped)
    {
        const auto old = std::ranges::find(dropped, info, [](const auto& container) { return container->abilityInfo; });
        if (old != dropped.end())
        {
            kept.push_back(*old);
            relevant.push_back(std::move(*old));
            dropped.erase(old);
        }
        else if (!Guarded(info->GetName(), [&] { relevant.push_back(MakeContainer(*info)); }))
            continue; // the catalogue has lost what it needs
        relevant.back()->slotIndex = slot;
        if (relevant.back()->HasButton())
            commonGameUIController->ChangeAbilityButtonSprite(relevant.back()->Button(), info->abilityButtonSprite);
    }
    abilityContainers = std::move(relevant);

    for (const auto& container : kept)
        container->abilityController->UpdateStatus();
    for (const auto& container : dropped)
        container->abilityController->Deactivate();
    for (InputType input : UsedInputs)
        commonGameUIController->ToggleAbilityButtons(input, false);
    OnActorChange({});
}

std::shared_ptr<AbilityManager::AbilityContainer> AbilityManager::MakeContainer(const AbilityInfo& info)
{
    auto container = std::make_shared<AbilityContainer>(&info, AbilityClasses::Create(info.controllerType));
    container->abilityController->Init(*context, info.abilityParametrs);
    container->abilityController->OnPresenterChange(&playerManager->GetCurrentPlayerPresenter());
    return container;
}

bool AbilityManager::AbilitysNeedCrosshair() const
{
    return std::ranges::any_of(abilityContainers,
                               [](const auto& container)
                               {
                                   const BaseAbilityParametrs* parametrs = container->abilityInfo->abilityParametrs;
                                   return parametrs && parametrs->NeedCrosshair();
                               });
}

// The player

void AbilityManager::OnActorChange(const PlayerActorEventParametrs&)
{
    IPlayerActor* actor = currentActorProcessor->GetCurrentActor();
    const std::string& actorClass = dynamic_cast<const Component&>(*actor).Class().Name();
    ForEach(
        [&](AbilityContainer& container)
        {
            // An ability that ends may have changed the actor: then all of this was done for the new one.
            if (currentActorProcessor->GetCurrentActor() != actor)
                return;
            container.abilityController->OnActorChange(actor);
            const auto& affected = container.abilityInfo->affectedActors;
            SetAvailable(container, std::ranges::find(affected, actorClass) != affected.end());
        });
}

void AbilityManager::SetAvailable(AbilityContainer& container, bool isAvailable)
{
    if (container.isAvailable == isAvailable)
        return;
    container.isAvailable = isAvailable;
    if (isAvailable)
    {
        if (!container.abilityController->IsActiveAlready())
            container.abilityController->Activate();
        return;
    }
    if (container.HasButton())
        commonGameUIController->ToggleAbilityButtons(container.Button(), false);
    container.abilityController->Deactivate();
}

void AbilityManager::OnPresenterChange(const PlayerEventParametrs&)
{
    IPlayerPresenter& presenter = playerManager->GetCurrentPlayerPresenter();
    ForEach([&](AbilityContainer& container) { container.abilityController->OnPresenterChange(&presenter); });
}

void AbilityManager::OnPlayerTeleport(const Vector3& position)
{
    ForEach(
        [&](AbilityContainer& container)
        {
            if (container.isAvailable)
                container.abilityController->OnTeleport(position);
        });
}

// Buttons

void AbilityManager::ProcessAbilityInput(int slotIndex, float value)
{
    const auto found = std::ranges::find(abilityContainers, slotIndex, &AbilityContainer::slotIndex);
    if (found == abilityContainers.end())
        return;
    const std::shared_ptr<AbilityContainer> container = *found;
    container->abilityController->SetInput(container->isAvailable ? value : 0.0f);
}

void AbilityManager::ButtonControlProcess()
{
    ForEach(
        [&](AbilityContainer& container)
        {
            if (container.HasButton())
                commonGameUIController->ToggleAbilityButtons(
                    container.Button(), container.isAvailable && container.abilityController->IsCanUseAbility());
        });
}

void AbilityManager::Frame()
{
    buttonUpdateProc.ProceedOnFixedUpdate(Time::Delta());
    ForEach(
        [](AbilityContainer& container)
        {
            if (container.isAvailable)
                container.abilityController->ProcessUpdate();
            else
                container.abilityController->InactiveUpdate();
        });
}

void AbilityManager::PhysicsStep()
{
    ForEach(
        [](AbilityContainer& container)
        {
            if (container.isAvailable)
                container.abilityController->ProcessFixedUpdate();
            else
                container.abilityController->InactiveFixedUpdate();
        });
}
