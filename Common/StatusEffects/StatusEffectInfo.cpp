/*
 * Registers four kinds of status effect and reads their settings from data. Each kind reads the
 * shared name and child flag first, then its own values. They share one database of the base type,
 * so a name is enough to find an effect of whatever kind, and its GetController then gives the
 * matching behaviour.
 */
#include "Common/StatusEffects/StatusEffectInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Engine/Animation/AnimatorOverrideController.h"

static const AssetClass<TelekineticStatusEffectInfo> telekineticClass{"TelekineticStatusEffectInfo"};
static const AssetClass<DanceStatusEffectInfo> danceClass{"DanceStatusEffectInfo"};
static const AssetClass<BurningStatusEffectInfo> burningClass{"BurningStatusEffectInfo"};
static const AssetClass<FreezeStatusEffectInfo> freezeClass{"FreezeStatusEffectInfo"};
static const AssetClass<Database<StatusEffectInfo>> databaseClass{"StatusEffectDataBase"};

void StatusEffectInfo::Describe(Fields& fields)
{
    // The name is what AddStatus looks up and what the interaction table lists, so it must agree
    // with both.
    fields("statusEffectName", statusEffectName)("applyToChildsIds", applyToChildsIds);
}

void TelekineticStatusEffectInfo::Describe(Fields& fields)
{
    StatusEffectInfo::Describe(fields);
    fields("durationTime", durationTime)("ticDeltaTime", ticDeltaTime);
}

void DanceStatusEffectInfo::Describe(Fields& fields)
{
    StatusEffectInfo::Describe(fields);
    fields("npcDanceAnimatorControllers", npcDanceAnimatorControllers);
    fields("durationTime", durationTime)("ticDeltaTime", ticDeltaTime)("vehicleForce", vehicleForce);
}

void BurningStatusEffectInfo::Describe(Fields& fields)
{
    StatusEffectInfo::Describe(fields);
    fields("npcFireAnimatorController", npcFireAnimatorController)("burningVXF", burningVXF, ContentNames::Effect);
    fields("durationTime", durationTime)("damagePerTic", damagePerTic)("ticDeltaTime", ticDeltaTime);
}

void FreezeStatusEffectInfo::Describe(Fields& fields)
{
    StatusEffectInfo::Describe(fields);
    // Has no ticDeltaTime, because freezing is updated at each physics step.
    fields("durationTime", durationTime)("freezeCurve", freezeCurve);
}
