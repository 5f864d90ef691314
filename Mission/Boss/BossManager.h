#pragma once

#include "Bindero/Core/Inject.h"
#include "Global/VFX/VFXParameters.h"
#include "Mission/Boss/BaseBossController.h"
#include "Mission/Boss/IBossManager.h"
#include "Mission/Common/BehaviourWalk.h"
#include "Mission/RuntimeID/EntityList.h"
#include "Mission/UniversalDialing/EntityOwner.h"

class ICommonGameUIController;
class IDatabaseManager;
class IPoolManager;
class IQuestManager;
class IRuntimeGeneratorID;
class IVFXManager;

// Single strong enemies. They can be hurt, but neither pushed nor set on fire.
class BossManager final : public Component, public IBossManager, public IPostResolved, public EntityOwner
{
public:
    int SpawnBoss(std::string_view bossName, const Vector3& position, const Quaternion& rotation) override;
    void RemoveBoss(int id) override;
    void GetPresenters(std::map<int, IBaseNPCPresenter*>& presenters) const override;
    SceneObject* GetTargetTransform(int id) const override;

    void Hit(const HitParams& hitParams) override;
    void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override;
    void Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir) override;
    bool IsHitTargetLivelyAndNotDead(int targetID, const Vector3& hitPos, const Vector3& hitDir) const override;

    // A rope holds, but pulls nothing.
    SceneObject* Drag(int id, const Vector3&, float) override { return GetTargetTransform(id); }

    EntityType GetTargetType() const override { return EntityType::Boss; }
    bool IsContainsParentId(int id) const override { return bosses.Contains(id); }

    void PostResolved() override;
    void Frame() override;
    void PhysicsStep() override;
    void Describe(Fields& fields) override;

private:
    struct Boss
    {
        BossStatus status;
        std::unique_ptr<BaseBossController> controller;
        BehaviourWalk<BossBehaviourState> behaviour;
        SceneObject* model = nullptr;
        ParentedVFXParameters sparks; // of one who is nearly beaten
        bool isRemoved = false;

        int ID() const { return status.bossID; }
        bool IsActing() const { return !isRemoved && !status.isDead; }
    };

    std::vector<BossWeaponConfig> MakeWeapons(const BossInfo& info) const;
    void Damage(int id, float damage, DamageType damageType);
    void Die(Boss& boss);
    void Burst(Boss& boss, HumanBone bone, std::string_view effect) const;
    void Update(Boss& boss);
    void ShowHealth(const BossStatus& status);

    Ref<BossPresenter> bossPresenterPrefab; // set by designers

    Inject<BinderoContext> context;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPoolManager> poolManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<IQuestManager> questManager;
    Inject<IVFXManager> vfxManager;

    EntityList<Boss> bosses;
};
