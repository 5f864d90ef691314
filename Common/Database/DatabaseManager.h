#pragma once

#include "Common/Database/Database.h"
#include "Engine/Objects/ComponentClass.h"

#include <array>
#include <set>
#include <unordered_map>

class DatabaseManager final : public Component, public IDatabaseManager, public IPostResolved
{
public:
    // Of two entries of one name the first one counts.
    void PostResolved() override;

    const IInfo* Find(std::string_view infoName) const override;
    void TellMissing(std::string_view infoName) const override;
    const std::vector<const IInfo*>& All() const override { return entries; }

    void Describe(Fields& fields) override;

private:
    // In the order of the catalogue.
    static constexpr std::array databaseNames{
        "ammoDatabase",
        "buffDatabase",
        "clothesDatabase",
        "currencyDatabase",
        "itemDatabase",
        "npcDatabase",
        "statSkillDatabase",
        "vehicleDatabase",
        "weaponDatabase",
        "statTypeDatabase",
        "npcWeaponDatabase",
        "pickupDatabase",
        "radioStationDatabase",
        "hitAnimationDataBase",
        "shopPreviewAnimationsDatabase",
        "vehicleColorsDatabase",
        "ambientDatabase",
        "pedestrianAnimationSetDatabase",
        "trafficSpawnSetDatabase",
        "districtDatabase",
        "targetMarkDataBase",
        "soundDatabase",
        "abilityDatabase",
        "collectionDatabase",
        "achievementDatabase",
        "criminalActionDatabase",
        "modsCompositionsDatabase",
        "weaponProgressionCurveDatabase",
        "modsDatabase",
        "statusEffectDataBase",
        "bossDatabase",
        "collectionSetDatabase",
        "dailyRewardsDatabase",
        "specialRequirementsDatabase",
        "voidZoneDatabase",
    };

    std::array<IDatabase*, databaseNames.size()> databases{}; // set by designers

    std::vector<const IInfo*> entries;
    std::unordered_map<std::string_view, const IInfo*> entriesByName;
    mutable std::set<std::string, std::less<>> toldMissing;
};
