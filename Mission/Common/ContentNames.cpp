// The entries of the catalogue among the ContentNames. Here all their classes are known.
#include "Common/Database/ContentNames.h"

#include "Bindero/Core/GlobalContext.h"
#include "Common/Ability/AbilityInfo.h"
#include "Common/Clothes/ClothesInfo.h"
#include "Common/Collection/CollectionInfo.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Item/CurrencyInfo.h"
#include "Common/ShopPreviewManager/ShopPreviewAnimationInfo.h"
#include "Common/SpecialRequirements/SpecialRequirement.h"
#include "Common/Stats/StatTypeInfo.h"
#include "Common/StatusEffects/StatusEffectInfo.h"
#include "Common/VehicleColors/VehicleColorsInfo.h"
#include "Common/Weapon/AmmoInfo.h"
#include "Common/Weapon/NPCWeaponInfo.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Common/WeaponModifications/BaseMod.h"
#include "Common/WeaponModifications/ModsComposition.h"
#include "Common/WeaponModifications/WeaponProgressionCurve.h"
#include "Global/Sound/SoundInfo.h"
#include "Mission/Boss/BossInfo.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/Pedestrian/PedestrianAnimationSetInfo.h"
#include "Mission/Pickups/PickupInfo.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/VoidZone/VoidZoneInfo.h"

namespace
{
template <class T>
class EntryKind final : public NameKind
{
public:
    explicit EntryKind(std::string title) : title(std::move(title)) {}

    bool IsKnown() const override { return GlobalContext::HasStarted() && Catalogue(); }
    bool Has(std::string_view name) const override
    {
        return name == "None" || name.ends_with("/None") || Catalogue()->Find<T>(name);
    }
    std::string Title() const override { return title; }

private:
    static const IDatabaseManager* Catalogue() { return GlobalContext::Instance().FindBean<IDatabaseManager>(); }

    std::string title;
};

template <class T>
const NameKind& Entry(std::string title)
{
    static const EntryKind<T> kind(std::move(title));
    return kind;
}
}

const NameKind& ContentNames::Ability = Entry<AbilityInfo>("ability");
const NameKind& ContentNames::Ammo = Entry<AmmoInfo>("ammunition");
const NameKind& ContentNames::Boss = Entry<BossInfo>("boss");
const NameKind& ContentNames::Clothes = Entry<ClothesInfo>("piece of clothing");
const NameKind& ContentNames::Collection = Entry<CollectionInfo>("collection");
const NameKind& ContentNames::Currency = Entry<CurrencyInfo>("currency");
const NameKind& ContentNames::Item = Entry<IInfo>("item");
const NameKind& ContentNames::Mod = Entry<BaseMod>("modification");
const NameKind& ContentNames::ModsComposition = Entry<class ModsComposition>("composition of modifications");
const NameKind& ContentNames::Person = Entry<NPCInfo>("person");
const NameKind& ContentNames::PersonsWeapon = Entry<NPCWeaponInfo>("weapon for persons");
const NameKind& ContentNames::Pickup = Entry<PickupInfo>("pickup");
const NameKind& ContentNames::ProgressionCurve = Entry<WeaponProgressionCurveInfo>("progression curve");
const NameKind& ContentNames::ShopPreviewAnimation = Entry<ShopPreviewAnimationInfo>("animation for the shop");
const NameKind& ContentNames::Sound = Entry<SoundInfo>("sound");
const NameKind& ContentNames::SpecialRequirement = Entry<class SpecialRequirement>("special requirement");
const NameKind& ContentNames::Stat = Entry<StatTypeInfo>("stat");
const NameKind& ContentNames::StatusEffect = Entry<StatusEffectInfo>("status effect");
const NameKind& ContentNames::Vehicle = Entry<VehicleInfo>("vehicle");
const NameKind& ContentNames::VehicleColours = Entry<VehicleColorsInfo>("set of vehicle colours");
const NameKind& ContentNames::VoidZone = Entry<VoidZoneInfo>("void zone");
const NameKind& ContentNames::WalkAnimations = Entry<PedestrianAnimationSetInfo>("set of walking animations");
const NameKind& ContentNames::Weapon = Entry<WeaponInfo>("weapon");
