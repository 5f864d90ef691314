/*
 * Describes a kind of boss to the data system, checks that it can be built, and works out what its
 * resistances leave of a hit. Fields that SpawnBoss uses without a null check are either required
 * or covered by CheckBossInfo.
 */
#include "Mission/Boss/BossInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Engine/Animation/AnimationClip.h"
#include "Engine/Animation/AnimatorController.h"
#include "Engine/Animation/Avatar.h"
#include "Engine/Data/AssetCheck.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/Boss/BaseBossController.h"
#include "Mission/NPC/FigureCheck.h"

#include <algorithm>

static const AssetClass<BossInfo> assetClass{"BossInfo"};
static const AssetClass<Database<BossInfo>> databaseClass{"BossDatabase"};

void BossInfo::BossWeaponSettings::Describe(Fields& fields)
{
    fields("weaponName", weaponName, ContentNames::PersonsWeapon)("attackClip", attackClip)("actionMoment",
                                                                                            actionMoment);
    fields("actionAnimSpeed", actionAnimSpeed)("performBone", performBone)("boneOffset", boneOffset);
}

void BossInfo::Describe(Fields& fields)
{
    fields("bossName", bossName)("controllerType", controllerType);
    Required(fields)("behaviourGraph", behaviourGraph);
    // Not marked as required here; CheckBossInfo looks at it together with the avatar.
    fields("modelPrefab", modelPrefab);
    Required(fields)("animatorAvatar", animatorAvatar)("animatorController", animatorController);
    fields("maxHealth", maxHealth)("damageResists", damageResists)("usedWeapons", usedWeapons);
    fields("specialMoves", specialMoves);
}

float BossInfo::DamageAfterResist(float damage, DamageType damageType) const
{
    // The first entry for a kind of damage counts, and later ones for the same kind are ignored.
    const auto found = std::ranges::find(damageResists, damageType, &DamageResist::damageType);
    // With a resist of 0.25, 40 damage becomes 30; a resist of 1 leaves none.
    return found == damageResists.end() ? damage : damage - found->resist * damage;
}

static void CheckBossInfo(const BossInfo& boss, AssetFaults& faults)
{
    RequireFigure(faults, "modelPrefab", boss.modelPrefab.Get(), boss.animatorAvatar);
    // SpawnBoss creates the controller from this name.
    BossControllers::Require(faults, "controllerType", boss.controllerType);
}
static const AssetCheck<BossInfo> bossInfoCheck{CheckBossInfo};
