#pragma once

#include "Bindero/Core/BinderoContext.h"
#include "Bindero/Core/Inject.h"
#include "Common/Input/IInputManager.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/Ability/IAbility.h"
#include "Mission/Ability/IAbilityManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerTeleportEventReceiver.h"

#include <memory>

// Runs the abilities in the player's slots: decides in each mode which of them are available, and hands them the input
// of their buttons.
class AbilityManager final : public Component,
                             public IAbilityManager,
                             public IPlayerTeleportEventReceiver,
                             public IPostResolved
{
public:
    using PostResolveDependency = Types<ISlotsManager, ICurrentActorProcessor>;

    static constexpr std::array<InputType, 3> UsedInputs{InputType::Ability1, InputType::Ability2, InputType::Ability3};

    const std::array<InputType, 3>& GetAbilityInputs() const override { return UsedInputs; }
    bool AbilitysNeedCrosshair() const override;
    void OnPlayerTeleport(const Vector3& position) override;

    void PostResolved() override;
    void Frame() override;
    void PhysicsStep() override;

private:
    struct AbilityContainer
    {
        const AbilityInfo* abilityInfo;
        std::unique_ptr<IAbility> abilityController;
        int slotIndex;
        bool isAvailable = false;

        // Only active abilities in active slots have one.
        bool HasButton() const;
        InputType Button() const { return UsedInputs[slotIndex]; }
    };
    using Containers = std::vector<std::shared_ptr<AbilityContainer>>;

    // Calls for each container. What is called may change them all: a container lives on until its call returns.
    template <class Action>
    void ForEach(Action action)
    {
        for (size_t i = 0; i < abilityContainers.size(); ++i)
        {
            const std::shared_ptr<AbilityContainer> container = abilityContainers[i];
            action(*container);
        }
    }

    void OnEquipChange(const SlotsEquipmentEventParametrs& parametrs);
    std::shared_ptr<AbilityContainer> MakeContainer(const AbilityInfo& info);

    void OnActorChange(const PlayerActorEventParametrs&);
    void SetAvailable(AbilityContainer& container, bool isAvailable);
    void OnPresenterChange(const PlayerEventParametrs&);

    template <int slotIndex>
    void OnInput(float value)
    {
        ProcessAbilityInput(slotIndex, value);
    }
    void ProcessAbilityInput(int slotIndex, float value);
    void ButtonControlProcess();

    Inject<BinderoContext> context;
    Inject<ISlotsManager> slotsManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IInputManager> inputManager;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<IPlayerManager> playerManager;

    Containers abilityContainers; // in the order of their slots
    SlowUpdateProc buttonUpdateProc{{this, &AbilityManager::ButtonControlProcess}, 0.2f, true};
};
