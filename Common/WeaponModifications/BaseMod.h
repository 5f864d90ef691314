#pragma once

#include "Common/Database/IInfo.h"
#include "Common/WeaponModifications/IWeaponModsManager.h"
#include "Engine/Data/Assets.h"

// Something that can be installed in a weapon, level by level.
class BaseMod : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return identificator; }

    // What the description says of a level: its value, and that of the next one if there is any.
    virtual std::vector<std::string> DescriptionArguments(int level) const = 0;
    virtual int MaxLevel() const = 0;

    // Improves the weapon, which must be valid.
    virtual void Setup(IModable& source, int level) const = 0;
    virtual bool IsValid(const IModable* source) const = 0;

    virtual const std::string& GetDescriptionFormatKey(int level) const;

    // That of the last level for all further ones.
    virtual Sprite* Icon(int level) const;
    virtual const std::string& NameKey() const { return modNameKey; }

    void Describe(Fields& fields) override;

private:
    std::string identificator;
    std::vector<Sprite*> modIcons;

    // Keys of texts
    std::string modNameKey;
    std::string descriptionFormatKey;
    std::string maxLevelDescriptionFormatKey;
};
