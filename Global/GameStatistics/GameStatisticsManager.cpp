#include "Global/GameStatistics/GameStatisticsManager.h"

#include "Common/Weapon/RangeWeaponInfo.h"
#include "Global/GameStatistics/GameStatisticsInfo.h"

#include <algorithm>

static const ComponentClass<GameStatisticsManager> componentClass{"GameStatisticsManager"};

namespace
{
constexpr const char* GameStatisticsRate = "GameStatisticsRate";
constexpr const char* GameStatisticsFewRates = "GameStatisticsFewRates";
constexpr const char* WeaponMeleeFist = "Weapon/Melee/Fist";

bool Contains(const std::vector<GameStatisticsType>& types, GameStatisticsType type)
{
    return std::ranges::find(types, type) != types.end();
}
}

void GameStatisticsManager::Describe(Fields& fields)
{
    fields("statsContainerTypes", statsContainerTypes)("savedStatisticTypesInUpdate", savedStatisticTypesInUpdate);
    fields("statisticsInfo", statisticsInfo);
}

void GameStatisticsManager::PostResolved()
{
    for (const EnumName& name : NamesOf(GameStatisticsType::None))
    {
        const auto type = static_cast<GameStatisticsType>(name.value);
        if (Contains(statsContainerTypes, type))
        {
            const std::string key = GameStatisticsFewRates + name.name;
            containersByType[type] = {preferenceManager->LoadValue(key, Rates()), {}, key};
        }
        else
        {
            const std::string key = GameStatisticsRate + name.name;
            const float rate = preferenceManager->LoadValue(key, 0.0f);
            statsByType[type] = {rate, rate, key, Contains(savedStatisticTypesInUpdate, type)};
        }
    }
}

void GameStatisticsManager::SendEvent(GameStatisticsType type, int count)
{
    SendEvent(type, static_cast<float>(count));
}

void GameStatisticsManager::SendEvent(GameStatisticsType type, float count)
{
    const auto counter = statsByType.find(type);
    if (!(count > 0.0f) || counter == statsByType.end())
        return;
    auto& [rate, sum, key, isSavedInUpdate] = counter->second;
    sum += count;
    rate = static_cast<float>(sum);
    if (!isSavedInUpdate)
        preferenceManager->SaveInPlace(key, rate);
    achievementManager->SetAchievementRate(type, rate);
}

void GameStatisticsManager::SendEvent(GameStatisticsType type, std::string_view id, float count)
{
    const auto container = containersByType.find(type);
    if (!(count >= 0.0f) || container == containersByType.end() || id.empty())
        return;
    auto& [rates, sums, key] = container->second;
    auto rate = rates.find(id);
    if (rate == rates.end())
        rate = rates.emplace(id, 0.0f).first;
    double& sum = sums.try_emplace(rate->first, rate->second).first->second;
    sum += count;
    rate->second = static_cast<float>(sum);
    preferenceManager->SaveInPlace(key, rates);
    achievementManager->SetAchievementRate(type, id, rate->second);
}

float GameStatisticsManager::GetRate(GameStatisticsType type) const
{
    const auto counter = statsByType.find(type);
    return counter == statsByType.end() ? 0.0f : counter->second.rate;
}

const GameStatisticsManager::Rates& GameStatisticsManager::GetRates(GameStatisticsType type) const
{
    static const Rates none;
    const auto container = containersByType.find(type);
    return container == containersByType.end() ? none : container->second.rates;
}

void GameStatisticsManager::SaveInSlowUpdate()
{
    for (const GameStatisticsType type : savedStatisticTypesInUpdate)
        if (const auto counter = statsByType.find(type); counter != statsByType.end())
            preferenceManager->SaveInPlace(counter->second.key, counter->second.rate);
}

// Facts

void GameStatisticsManager::ReceiveEvent(const HitNPCContainer& data)
{
    if (!data.npcWasDie || !data.isPlayerKill)
        return;
    Count(GameStatisticsType::KillPeople);
    if (data.npcIsCop)
        Count(GameStatisticsType::KillCops);
    if (data.damageType == DamageType::EyeLaser)
        return Count(GameStatisticsType::KillPeopleWithEyeLaser);

    if (data.weaponType == WeaponType::Range)
        Count(GameStatisticsType::KillPeopleWithGun);
    if (data.weaponType == WeaponType::Projectile || data.weaponType == WeaponType::Grenade)
        Count(GameStatisticsType::KillPeopleWithExplosion);
    if (data.playerVehicleKill)
        Count(GameStatisticsType::KillPeopleOnVehicle);

    if (data.weaponName.empty())
        return;
    if (databaseManager->Find<RangeWeaponInfo>(data.weaponName))
        SendEvent(GameStatisticsType::KillNPCWithGun, data.weaponName, 1.0f);
    else if (data.damageType == DamageType::Blunt || data.damageType == DamageType::Slice) // not by fire or a blast
        Count(data.weaponName == WeaponMeleeFist ? GameStatisticsType::KillPeopleHandToHand
                                                 : GameStatisticsType::KillPeopleWithMeleeWeapon);
}

void GameStatisticsManager::ReceiveEvent(const TrafficManagerContainer& data)
{
    if (!data.isPlayerKill)
        return;
    Count(GameStatisticsType::DestroyVehicles);
    if (data.isCopVehicle)
        Count(GameStatisticsType::DestroyPoliceVehicles);
}

void GameStatisticsManager::ReceiveEvent(const VehicleDestroyedContainer& data)
{
    Count(GameStatisticsType::DestroyVehicles);
    if (data.isPoliceVehicle)
        Count(GameStatisticsType::DestroyPoliceVehicles);
    for (int i = 0; i < data.peopleInCar; ++i)
        ReceiveEvent(KillPassengerContainer(0, data.isPoliceVehicle));
}

void GameStatisticsManager::ReceiveEvent(const KillPassengerContainer& data)
{
    Count(GameStatisticsType::KillPeople);
    Count(GameStatisticsType::KillDriverOrPassenger);
    if (data.isCop)
        Count(GameStatisticsType::KillCops);
}
