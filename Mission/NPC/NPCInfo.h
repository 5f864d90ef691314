#pragma once

#include "Common/Database/ContentNames.h"
#include "Common/Database/IInfo.h"
#include "Common/Map/MapIconType.h"
#include "Engine/Data/Assets.h"
#include "Engine/Maths/Quaternion.h"
#include "Mission/Fraction/FractionType.h"
#include "Mission/NPC/NPCEnums.h"
#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

class AnimatorController;
class Avatar;
class LootInfo;
class NPCSpecialRagdolls;
class SceneObject;

// A kind of character: looks, strength, weapons and manners.
class NPCInfo final : public Asset, public IInfo
{
public:
    struct NPCWeaponSettings
    {
        std::string weaponName; // such as "NPCWeapon/Fist"
        Vector3 positionOffset; // in the hand
        Quaternion rotationOffset;

        void Describe(Fields& fields)
        {
            fields("weaponName", weaponName,
                   ContentNames::PersonsWeapon)("positionOffset", positionOffset)("rotationOffset", rotationOffset);
        }
    };

    const std::string& GetName() const override { return npcName; }

    // Points of balance that come back each second.
    float EquilibriumRegeneration() const { return maxEquilibrium * equilibriumRegeneration; }

    // Runs away from danger, and screams then.
    bool IsCoward() const { return preferedBehaviour == NPCBehaviourType::Running; }

    SceneObject* GetSpecialModel(DamageType damageType) const;

    // Only the dead get special ones.
    SceneObject* GetSpecialRagdoll(DamageType damageType, bool isDead) const;

    void Describe(Fields& fields) override;

    std::string npcName;
    Ref<SceneObject> modelPrefab;
    Ref<SceneObject> ragdollPrefab;
    NPCSpecialRagdolls* specialRagdollsPrefab = nullptr;
    Avatar* animatorAvatar = nullptr;
    AnimatorController* smartOverrideAnimator = nullptr; // none: the usual one
    float maxHealth = 100.0f;
    float maxEquilibrium = 100.0f;
    float equilibriumResistance = 0.1f;    // 0 to 0.8 of a blow to the balance are ignored
    float equilibriumRegeneration = 0.15f; // 0.15 to 1 of the balance, a second
    int weaponExpForKill = 20;
    FractionType fraction = FractionType::Civilian;
    Vector3 npcShootOffset; // from the feet to where others aim
    std::vector<NPCWeaponSettings> usedWeapons;
    NPCBehaviourType preferedBehaviour = NPCBehaviourType::Running;
    MapIconType preferedIconType = MapIconType::RedDot;
    NPCWaitingType waitingAnimType = NPCWaitingType::FightIdle;
    int startPriority = 0; // the highest act first

    // What a pedestrian feels before itself.
    Vector3 forwardSensorOffset{0.002f, 1.076f, 0.87f};
    Vector3 sensorHalfExtends{0.4f, 1.0f, 0.5f};

    LootInfo* lootInfo = nullptr;
    std::string vocalizeHit; // sounds
    std::string vocalizeTaunt;
    std::vector<std::string> animationSetIdList; // ways to walk in the street
};
