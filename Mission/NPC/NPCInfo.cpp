/*
 * Tells the data reader which fields make up a kind of character, and chooses the model or ragdoll
 * that suits a type of damage. Special figures come from an optional set, and the plain prefabs
 * stand in wherever that set has none. The static objects tie the classes to their names in data
 * and hook in a check that both plain figures fit the avatar.
 */
#include "Mission/NPC/NPCInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Engine/Animation/AnimatorController.h"
#include "Engine/Animation/Avatar.h"
#include "Engine/Data/AssetCheck.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/Loot/LootInfo.h"
#include "Mission/NPC/FigureCheck.h"
#include "Mission/NPC/NPCSpecialRagdolls.h"

static const AssetClass<NPCInfo> assetClass{"NPCInfo"};
static const AssetClass<Database<NPCInfo>> databaseClass{"NPCDatabase"};

void NPCInfo::Describe(Fields& fields)
{
    fields("npcName", npcName)("modelPrefab", modelPrefab)("ragdollPrefab", ragdollPrefab);
    fields("specialRagdollsPrefab", specialRagdollsPrefab);
    // Only the avatar goes through Required; CheckNPCInfo needs it for both figures.
    Required(fields)("animatorAvatar", animatorAvatar);
    fields("smartOverrideAnimator", smartOverrideAnimator)("maxHealth", maxHealth)("maxEquilibrium", maxEquilibrium);
    fields("equilibriumResistance", equilibriumResistance)("equilibriumRegeneration", equilibriumRegeneration);
    fields("weaponExpForKill", weaponExpForKill)("fraction", fraction)("npcShootOffset", npcShootOffset);
    fields("usedWeapons", usedWeapons)("preferedBehaviour", preferedBehaviour)("preferedIconType", preferedIconType);
    fields("waitingAnimType", waitingAnimType)("startPriority", startPriority);
    fields("forwardSensorOffset", forwardSensorOffset)("sensorHalfExtends", sensorHalfExtends);
    fields("lootInfo", lootInfo)("vocalizeHit", vocalizeHit, ContentNames::Sound)("vocalizeTaunt", vocalizeTaunt,
                                                                                  ContentNames::Sound);
    fields("animationSetIdList", animationSetIdList, ContentNames::WalkAnimations);
}

SceneObject* NPCInfo::GetSpecialModel(DamageType damageType) const
{
    // Two things may be lacking, the whole set or a model for this damage, and both end at
    // modelPrefab.
    SceneObject* special = specialRagdollsPrefab ? specialRagdollsPrefab->GetSpecialModel(damageType) : nullptr;
    return special ? special : modelPrefab.Get();
}

SceneObject* NPCInfo::GetSpecialRagdoll(DamageType damageType, bool isDead) const
{
    // For the living the set isn't even asked, so they get ragdollPrefab whatever hit them.
    SceneObject* special =
        isDead && specialRagdollsPrefab ? specialRagdollsPrefab->GetSpecialRagdoll(damageType) : nullptr;
    return special ? special : ragdollPrefab.Get();
}

static void CheckNPCInfo(const NPCInfo& person, AssetFaults& faults)
{
    RequireFigure(faults, "modelPrefab", person.modelPrefab.Get(), person.animatorAvatar);
    RequireFigure(faults, "ragdollPrefab", person.ragdollPrefab.Get(), person.animatorAvatar);
}
static const AssetCheck<NPCInfo> npcInfoCheck{CheckNPCInfo};
