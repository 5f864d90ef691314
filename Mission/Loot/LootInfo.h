#pragma once

#include "Common/Database/ContentNames.h"
#include "Engine/Data/Assets.h"
#include "Engine/Maths/Ranges.h"

// Some pickups of one kind.
struct Drop
{
    std::string lootType; // a pickup's catalogue name
    int count = 0;        // of pickups
    int amount = 0;       // in each
};

// What may be had from the dead, or from a broken box.
class LootInfo final : public Asset
{
public:
    struct LootContainer
    {
        std::string lootType;
        RangedInt amount; // both ends may be drawn, as of the next
        RangedInt count;
        RangedFloat chanceArea; // of one draw from 0 to 1 for the whole table

        void Describe(Fields& fields)
        {
            fields("lootType", lootType, ContentNames::Pickup)("amount", amount)("count", count)("chanceArea",
                                                                                                 chanceArea);
        }
    };

    // Drawn anew each time.
    std::vector<Drop> GetDropLoot() const;

    void Describe(Fields& fields) override;

    std::vector<LootContainer> loots;
};
