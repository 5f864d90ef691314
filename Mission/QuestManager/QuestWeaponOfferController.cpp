#include "Mission/QuestManager/QuestWeaponOfferController.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Maths/Random.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/TimeManager/ITimeManager.h"
#include "Mission/PlayerPhone/IPlayerPhoneManager.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr float PauseTimeInterval = 600.0f; // seconds from one try to the next
constexpr std::string_view NextOfferKey = "LastPhoneQuestOfferDateTime";
}

QuestWeaponOfferController::QuestWeaponOfferController() = default;
QuestWeaponOfferController::~QuestWeaponOfferController() = default;

void QuestWeaponOfferController::Describe(Fields& fields)
{
    fields("delayRandomWeaponQuest", delayRandomWeaponQuest)("hoursBetweenOffers", hoursBetweenOffers)("offer", offer);
}

void QuestWeaponOfferController::Init(std::function<void()> accept)
{
    questAction = std::move(accept);
    weaponsList = databaseManager->GetAllInfoByType<RangeWeaponInfo>();
    std::erase_if(weaponsList,
                  [](const RangeWeaponInfo* weapon) { return weapon->damageType == DamageType::EyeLaser; });
    timer = GetSeconds() > 0.0f ? GetSeconds() : PauseTimeInterval;
}

void QuestWeaponOfferController::UpdateProcess()
{
    timer -= Time::Delta();
    if (timer > 0.0f)
        return;
    TryToCreateIncomingCall();
    timer = PauseTimeInterval;
}

void QuestWeaponOfferController::TryToCreateIncomingCall()
{
    if (GetSeconds() <= 0.0f && CreateNewOffer())
        playerPhoneManager->AddIncomingCall({questAction, nullptr, nullptr, "", delayRandomWeaponQuest});
}

void QuestWeaponOfferController::CompleteQuest()
{
    preferenceManager->SaveValue(NextOfferKey, Now() + TimeSpan::FromHours(hoursBetweenOffers));
    timer = hoursBetweenOffers * 3600.0f;
}

const WeaponOfferContainer* QuestWeaponOfferController::GetOfferContainer()
{
    if (weaponOfferContainer.itemName.empty() || storageManager->IsItemBought(weaponOfferContainer.itemName))
        CreateNewOffer();
    return weaponOfferContainer.itemName.empty() ? nullptr : &weaponOfferContainer;
}

void QuestWeaponOfferController::TryToChangeWeaponOffer()
{
    const WeaponOfferContainer before = weaponOfferContainer;
    if (!CreateNewOffer())
        weaponOfferContainer = before;
}

std::string QuestWeaponOfferController::GetWeaponName() const
{
    return weaponOfferContainer.itemName;
}

bool QuestWeaponOfferController::CreateNewOffer()
{
    const auto discount =
        static_cast<float>(RoundHalfToEven(Random::Range(offer.minValue, offer.maxValue) * 100.0) / 100.0);
    const RangeWeaponInfo* weapon = ChooseWeapon();
    weaponOfferContainer = weapon ? WeaponOfferContainer{weapon->weaponName, discount} : WeaponOfferContainer();
    return weapon;
}

// One that the player doesn't have and that is better than one of its kind that he carries.
const RangeWeaponInfo* QuestWeaponOfferController::ChooseWeapon() const
{
    const auto isBetterThanOwn = [&](const RangeWeaponInfo* weapon)
    {
        return std::ranges::any_of(weaponsList,
                                   [&](const RangeWeaponInfo* own)
                                   {
                                       return own->weaponType == weapon->weaponType &&
                                              storageManager->IsItemBought(own->weaponName) &&
                                              slotsManager->IsItemEquipped(own->weaponName) &&
                                              Rate(*weapon) > Rate(*own);
                                   });
    };
    std::vector<const RangeWeaponInfo*> better;
    for (const RangeWeaponInfo* weapon : weaponsList)
        if (!storageManager->IsItemBought(weapon->weaponName) && weapon->shopCategory != ShopCategory::Abilities &&
            weapon->shopCategory != ShopCategory::VehicleWeapon && isBetterThanOwn(weapon))
            better.push_back(weapon);
    return better.empty() ? nullptr : better[Random::Range(0, static_cast<int>(better.size()))];
}

float QuestWeaponOfferController::Rate(const RangeWeaponInfo& weapon) const
{
    return weapon.damage * StatFactor(weapon.damageStat) * StatFactor(weapon.maxAmmoStat) * weapon.fireRate *
           StatFactor(weapon.fireRateStat) * (1.0f + UsageFactor(weapon.weaponName));
}

float QuestWeaponOfferController::StatFactor(std::string_view stat) const
{
    return stat.empty() ? 1.0f : 1.0f + statsManager->GetStatValue(stat);
}

// How much the player uses weapons of this kind: each used weapon counts as much as all of its kind together.
float QuestWeaponOfferController::UsageFactor(std::string_view weapon) const
{
    using enum GameStatisticsType;
    float ownUsage = 0.0f, allUsage = 0.0f;
    for (const GameStatisticsType type :
         {FavoritePistol, FavoriteRifle, FavoriteShotgun, FavoriteHeavy, FavoriteSMG, FavoriteRPG})
    {
        const IGameStatisticsManager::Rates& rates = gameStatisticsManager->GetRates(type);
        float usage = 0.0f;
        for (const auto& [name, rate] : rates)
            usage += rate;
        allUsage += usage * static_cast<float>(rates.size());
        if (rates.contains(weapon))
            ownUsage = usage;
    }
    return allUsage > 0.0f ? ownUsage / allUsage : 0.0f;
}

DateTime QuestWeaponOfferController::Now() const
{
    DateTime now;
    return timeManager->GetServerTime(now) ? now : timeManager->GetCurrentDateTime().ToUtc();
}

float QuestWeaponOfferController::GetSeconds() const
{
    const DateTime now = Now(); // once: the first time there is nothing to wait for
    const auto seconds = static_cast<float>((preferenceManager->LoadValue(NextOfferKey, now) - now).TotalSeconds());
    return seconds > hoursBetweenOffers * 3600.0f ? 0.0f : seconds; // the clock once ran ahead
}
