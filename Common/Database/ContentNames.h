#pragma once

#include "Engine/Data/NameKind.h"

// What fields of data files may name: `fields("shootSound", shootSound, ContentNames::Sound)`. Empty texts and "None"
// name nothing.
namespace ContentNames
{
// Entries of the catalogue
extern const NameKind& Ability;
extern const NameKind& Ammo;
extern const NameKind& Boss;
extern const NameKind& Clothes;
extern const NameKind& Collection;
extern const NameKind& Currency;
extern const NameKind& Item; // all that can be owned
extern const NameKind& Mod;
extern const NameKind& ModsComposition;
extern const NameKind& Person;
extern const NameKind& PersonsWeapon;
extern const NameKind& Pickup;
extern const NameKind& ProgressionCurve;
extern const NameKind& ShopPreviewAnimation;
extern const NameKind& Sound;
extern const NameKind& SpecialRequirement;
extern const NameKind& Stat;
extern const NameKind& StatusEffect;
extern const NameKind& Vehicle;
extern const NameKind& VehicleColours;
extern const NameKind& VoidZone;
extern const NameKind& WalkAnimations;
extern const NameKind& Weapon;

extern const NameKind& Effect; // of the VFXManager
extern const NameKind& GameMode;
extern const NameKind& Lesson; // that quests may begin
extern const NameKind& Text;   // to be translated
}
