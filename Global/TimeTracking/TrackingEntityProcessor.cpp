#include "Global/TimeTracking/TrackingEntityProcessor.h"

#include "Global/Preference/IPreferenceManager.h"

#include <fmt/format.h>

#include <stdexcept>

namespace
{
constexpr int MaximumParamsPerEvent = 20;
constexpr const char* TrackingEntitiesKey = "TrackingEntities";

TrackingType TypeOf(TrackingId id)
{
    switch (id)
    {
    case TrackingId::PlayerDied:
    case TrackingId::NPCKilled:
    case TrackingId::PoliceNPCKilled:
    case TrackingId::CivilianNPCKilled:
    case TrackingId::ArmyNPCKilled:
    case TrackingId::GangsterNPCKilled:
    case TrackingId::VehicleDestroyed:
    case TrackingId::PoliceVehicleDestroyed:
    case TrackingId::NPCKilledInVehicle:
        return TrackingType::KillDestroy;
    case TrackingId::MoneyEarned:
    case TrackingId::MoneySpent:
    case TrackingId::GemsEarned:
    case TrackingId::GemsSpent:
    case TrackingId::LvlEarned:
    case TrackingId::SpSpent:
    case TrackingId::HealUsed:
    case TrackingId::ArmorUsed:
    case TrackingId::RepairKitUsed:
        return TrackingType::ItemSpend;
    case TrackingId::FreeGemsMoney:
    case TrackingId::AdsBribe:
    case TrackingId::AdsDontDie:
    case TrackingId::AdsDoubleReward:
        return TrackingType::Ads;
    default:
        return TrackingType::None;
    }
}

// As services know the counters.
std::string TrackingKeyOf(TrackingId id)
{
    return id == TrackingId::PoliceVehicleDestroyed ? "PoliceVehicleDestroyed)" : ToText(id);
}

void RequireSmallReports()
{
    std::map<TrackingType, int> counts;
    for (const EnumName& id : NamesOf(TrackingId{}))
        ++counts[TypeOf(static_cast<TrackingId>(id.value))];
    for (const auto& [type, count] : counts)
        if (count > MaximumParamsPerEvent)
            throw std::logic_error(
                fmt::format("Reports take {} counters, {} has {}", MaximumParamsPerEvent, ToText(type), count));
}
}

void TrackingEntityProcessor::Init(IPreferenceManager& newPreferenceManager)
{
    RequireSmallReports();
    preferenceManager = &newPreferenceManager;
    permanentCounter = preferenceManager->LoadValue(TrackingEntitiesKey, permanentCounter);
}

void TrackingEntityProcessor::Increment(TrackingId id, int valueToAdd)
{
    if (!preferenceManager)
        return;
    currentCounter[id] += valueToAdd;
    permanentCounter[id] += valueToAdd;
}

void TrackingEntityProcessor::Fill(AnalyticsParameters& parameters, TrackingType type, bool isTotal) const
{
    for (const auto& [id, count] : isTotal ? permanentCounter : currentCounter)
        if (TypeOf(id) == type)
            parameters.emplace_back((isTotal ? "total_" : "") + TrackingKeyOf(id), count);
}

void TrackingEntityProcessor::SaveAndRenew()
{
    if (!preferenceManager)
        return;
    preferenceManager->SaveValue(TrackingEntitiesKey, permanentCounter);
    currentCounter.clear();
}
