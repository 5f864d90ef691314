#pragma once

#include "Common/Database/IInfo.h"
#include "Common/Map/MapIconType.h"
#include "Engine/Data/Assets.h"
#include "Mission/TargetMark/TargetMarkObject.h"

// Types of markers: keys of the catalogue.
namespace TargetMarkType
{
inline constexpr std::string_view Default = "Default";
inline constexpr std::string_view Quest = "Quest";
inline constexpr std::string_view Aerostat = "Aerostat";
inline constexpr std::string_view DeliveredVehicle = "DeliveredVehicle";
inline constexpr std::string_view QuestItemTarget = "QuestItemTarget";
inline constexpr std::string_view EnemyTarget = "EnemyTarget";
}

// How targets of one type look.
class TargetMarkInfo final : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return targetMarkName; }

    void Describe(Fields& fields) override;

    std::string targetMarkName;
    MapIconType mapIconType = MapIconType::None; // None: not on the map
    Ref<TargetMarkObject> targetMarkObjectPrefab;
};
