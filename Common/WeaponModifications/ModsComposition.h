#pragma once

#include "Common/Database/ContentNames.h"
#include "Common/Database/IInfo.h"
#include "Common/WeaponModifications/IWeaponModsManager.h"
#include "Engine/Data/Assets.h"

// What can be installed in a weapon.
class ModsComposition final : public Asset, public IInfo
{
public:
    struct Line
    {
        std::vector<std::string> rows; // names of modifications

        void Describe(Fields& fields) { fields("rows", rows, ContentNames::Mod); }
    };

    const std::string& GetName() const override { return identificator; }

    // With nothing installed.
    ModLevels GetDefaultLevels() const;

    void Describe(Fields& fields) override;

    std::string identificator;
    std::vector<Line> lines;
};
