#pragma once

#include "Common/Database/IInfo.h"
#include "Common/WeaponModifications/IWeaponModsManager.h"
#include "Engine/Data/Assets.h"

#include <algorithm>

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

protected:
    int ClampLevel(int level) const { return std::clamp(level, 0, MaxLevel()); }

    // The value of a level and of the next one, if there is any.
    template <class T, class ToText>
    std::vector<std::string> ValuesFrom(int level, const std::vector<T>& values, ToText toText) const
    {
        std::vector<std::string> texts;
        for (int i = ClampLevel(level); i <= std::min(ClampLevel(level) + 1, MaxLevel()); ++i)
            texts.push_back(toText(values[i]));
        return texts;
    }

private:
    std::string identificator;
    std::vector<Sprite*> modIcons;

    // Keys of texts
    std::string modNameKey;
    std::string descriptionFormatKey;
    std::string maxLevelDescriptionFormatKey;
};
