#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"

#include <string>
#include <string_view>
#include <vector>

class Sprite;

class ModsEvent : public BaseEvent
{
};
class ModsChangedEvent : public ModsEvent
{
};

struct ModsEventParametrs
{
    std::string_view modedObjectName; // the weapon's name, for the length of the call
};

// Something that modifications can improve.
class IModable
{
public:
    virtual ~IModable() = default;
    virtual const std::string& GetName() const = 0;
};

// Levels by line and row.
using ModLevels = std::vector<std::vector<int>>;

// The modifications installed in weapons, which go by their catalogue names.
class IWeaponModsManager : public virtual IBean, public IEventController<ModsEvent, ModsEventParametrs>
{
public:
    // Improves the object as installed, or as the levels say.
    virtual void GetModedVersion(IModable& source, const ModLevels* levelsToInstal = nullptr) = 0;

    // One level more.
    virtual void UpgradeMode(std::string_view key, int line, int row) = 0;
    virtual bool ItemIsModdable(std::string_view key) const = 0;

    virtual const ModLevels& GetInstaledModLevels(std::string_view key) = 0;
    virtual void SetInstaledModLevels(std::string_view key, const ModLevels& levels) = 0;
    virtual const ModLevels& GetModMaxLevels(std::string_view key) = 0;

    virtual Sprite* GetModIcon(std::string_view key, int line, int row, int level) const = 0;

    // Translated.
    virtual std::string GetModName(std::string_view key, int line, int row) const = 0;
    virtual std::string GetModDescription(std::string_view key, int line, int row, int level) const = 0;

    virtual void ResetInstaledMods(std::string_view key) = 0;

    // How many points it takes beyond those for levels to install everything.
    virtual int GetAdditionalPointsLimit(std::string_view key) const = 0;
};
