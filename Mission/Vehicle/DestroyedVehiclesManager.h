#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Mission/Aerostat/AerostatMover.h"
#include "Mission/UniversalDialing/EntityOwner.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"

class BinderoContext;
class DestroyedVehiclePresenter;
class IExplosionManager;
class IGameplayTrackingManager;
class IPoolManager;
class IQuestManager;
class ISectorManager;
class ISoundManager;
class IVFXManager;

// Blows vehicles up. A wreck lies about for a while, or as long as a balloon carries it.
class DestroyedVehiclesManager final : public Component,
                                       public IDestroyedVehiclesManager,
                                       public EntityOwner,
                                       public AerostatMover
{
public:
    SceneObject& DestroyVehicle(std::shared_ptr<VehicleStatus> status) override;
    void PhysicsStep() override;

    bool IsContainsParentId(int id) const override { return Find(id); }
    EntityType GetTargetType() const override { return EntityType::Vehicle; }

    // Both only push.
    void Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir) override;
    SceneObject* Drag(int id, const Vector3& direction, float force) override;

    void AttachAerostat(int targetID, const Vector3& worldAttachPoint) override;
    void BlowBallon(int attachedObjectId) override;
    float GetBallonHeight() const override { return AerostatHeights::CarHeight; }

    void Describe(Fields& fields) override;

private:
    struct Wreck
    {
        std::shared_ptr<VehicleStatus> status;
        DestroyedVehiclePresenter* body = nullptr;
        bool isHidden = false; // by smoke, in which it will vanish
    };

    const Wreck* Find(int id) const;
    AerostatController* BalloonOf(int id) const override;
    DestroyedVehiclePresenter& MakeBody(const VehicleStatus& status);
    void Throw(DestroyedVehiclePresenter& body, float mass);
    void Hide(Wreck& wreck);

    Ref<SceneObject> destroyedVehiclePresenter; // set by designers: the body of every wreck

    Inject<BinderoContext> context;
    Inject<IPoolManager> poolManager;
    Inject<IExplosionManager> explosionManager;
    Inject<IAerostatManager> aerostatManager;
    Inject<IQuestManager> questManager;
    Inject<ISectorManager> sectorManager;
    Inject<ISoundManager> soundManager;
    Inject<IVFXManager> vfxManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;

    std::vector<Wreck> wrecks;
};
