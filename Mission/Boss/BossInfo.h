#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Animation/HumanBone.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/Boss/BossBehaviour/BossBehaviourGraph.h"
#include "Mission/Boss/SpecialMoveConfig.h"
#include "Mission/NPC/NPCWeaponConfig.h"
#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

class AnimationClip;
class AnimatorController;
class Avatar;

// The share of one kind of damage that does nothing.
struct DamageResist
{
    DamageType damageType = DamageType::Simple;
    float resist = 0.0f; // 0 to 1

    void Describe(Fields& fields) { fields("damageType", damageType)("resist", resist); }
};

// A kind of boss: body, manners, weapons and weakness.
class BossInfo final : public Asset, public IInfo
{
public:
    struct BossWeaponSettings
    {
        std::string weaponName; // such as "NPCWeapon/Fist"
        AnimationClip* attackClip = nullptr;
        float actionMoment = 0.0f; // share of the clip at which it fires
        float actionAnimSpeed = 1.0f;
        HumanBone performBone = HumanBone::Hips; // that it fires from
        Vector3 boneOffset;                      // the muzzle, as the bone is turned

        void Describe(Fields& fields);
    };

    const std::string& GetName() const override { return bossName; }

    // What a hit takes of the health.
    float DamageAfterResist(float damage, DamageType damageType) const;

    void Describe(Fields& fields) override;

    std::string bossName;
    std::string controllerType; // a subclass of BaseBossController
    BossBehaviourGraph* behaviourGraph = nullptr;
    Ref<SceneObject> modelPrefab;
    Avatar* animatorAvatar = nullptr;
    AnimatorController* animatorController = nullptr;
    float maxHealth = 100.0f;
    std::vector<DamageResist> damageResists;
    std::vector<BossWeaponSettings> usedWeapons;
    std::vector<SpecialMoveConfig*> specialMoves;
};

// A boss's weapon, and what it is doing with it.
struct BossWeaponConfig : NPCWeaponConfig
{
    const BossInfo::BossWeaponSettings* bossWeaponSettings = nullptr;
};

struct BossStatus
{
    int bossID = -1;
    const BossInfo* bossInfo = nullptr;
    float currentHP = 0.0f;
    bool isDead = false;
    double dieTime = 0.0; // game time
};
