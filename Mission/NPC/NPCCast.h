#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Layers.h"
#include "Mission/NPC/NPCContainer.h"
#include "Mission/RuntimeID/EntityList.h"

class AnimatorController;
class BinderoContext;
class DummyNPCPresenter;
class IAerostatManager;
class INPCManager;
class IPoolManager;
class IStatusEffectManager;
class ITrafficManager;
class IVFXManager;
class NPCTargets;
class PhysicsMaterial;
class RagdollNPCPresenter;
class SmartNPCPresenter;

// The characters of the NPC manager, and the bodies that they go through: one that walks, one that stands and waits,
// one that lies. The model goes on from each to the next.
class NPCCast
{
public:
    struct NPCWaitingAnimators
    {
        NPCWaitingType type = NPCWaitingType::FightIdle;
        AnimatorController* animator = nullptr;

        void Describe(Fields& fields);
    };

    // What designers set
    struct Settings
    {
        Ref<DummyNPCPresenter> dummyPresenterPrefab;
        Ref<SmartNPCPresenter> smartPresenterPrefab;
        Ref<RagdollNPCPresenter> ragdollNPCPresenter;
        AnimatorController* defaultSmartAnimatorController = nullptr;
        AnimatorController* goToCarSmartAnimatorController = nullptr;
        std::vector<NPCWaitingAnimators> waitingAnimators;
        PhysicsMaterial* highFrictionMaterial = nullptr;
        PhysicsMaterial* zeroFrictionMaterial = nullptr;
        LayerMask groundLayerMask;
        LayerMask ragdollWakeUpGroundLayerMask;
    };

    explicit NPCCast(NPCTargets& newTargets);
    void Describe(Fields& fields);
    const Settings& GetSettings() const { return settings; }

    // Comes on its feet.
    NPCContainer& Add(std::unique_ptr<NPCContainer> newcomer, SceneObject& model);

    // The record and the model, for the next owner.
    std::shared_ptr<NPCStatus> Release(NPCContainer& container, SceneObject*& model);
    void Remove(NPCContainer& container);

    const EntityList<NPCContainer>& All() const { return all; }
    NPCContainer* Find(int id) const { return all.Find(id); }

    void ChangeState(NPCContainer& container, NPCState newState);

    // After something that made it move in another way.
    void MoveAsUsual(NPCContainer& container) const;

    // Those who lie fly on from where they were hit just now.
    void FlyFromLastHit(NPCContainer& container) const;

    // For those who die where they lie.
    void BecomeCorpse(NPCContainer& container) const;

private:
    void LeaveState(NPCContainer& container);
    void EnterState(NPCContainer& container, NPCState newState);
    void EnterRagdoll(NPCContainer& container);
    bool SetNPCNewPresenter(NPCContainer& container, const NPCPresenter& newPresenter);
    void DressPresenter(NPCContainer& container, NPCState newState);
    const AnimatorController& SmartAnimator(const NPCContainer& container) const;
    AnimatorController& GetWaitingAnimation(NPCWaitingType waitingType) const;
    void FillAerostat(NPCContainer& container);
    void RemoveAerostat(NPCContainer& container);
    void AddUnconscious(NPCContainer& container) const;
    void RemoveUnconscious(NPCContainer& container) const;

    NPCTargets& targets;
    Settings settings;

    Inject<BinderoContext> context;
    Inject<IAerostatManager> aerostatManager;
    Inject<INPCManager> npcManager;
    Inject<IPoolManager> poolManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<ITrafficManager> trafficManager;
    Inject<IVFXManager> vfxManager;

    EntityList<NPCContainer> all;
    SceneObject* newModel = nullptr; // of the character that is being taken over
};
