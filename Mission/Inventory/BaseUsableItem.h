#pragma once

#include "Engine/Objects/Component.h"
#include "Global/VFX/VFXParameters.h"

#include <limits>
#include <optional>
#include <string>

class ICanvasManager;
class IGameStatisticsManager;
class IPlayerManager;
class IPreferenceManager;
class ISoundManager;
class IStorageManager;
class IVFXManager;
struct PauseEventParametrs;
struct StorageEventParametrs;

// What consumables need of the game.
struct UsableItemServices
{
    IStorageManager& storage;
    IPreferenceManager& preferences;
    ICanvasManager& canvas;
    IPlayerManager& player;
    ISoundManager& sound;
    IVFXManager& vfx;
    IGameStatisticsManager& statistics;
};

// Something that the player carries and uses up, at the touch of a button or, for those who want that, when it is
// needed.
class BaseUsableItem : public Component
{
public:
    void InitItem(const UsableItemServices& newServices);

    // Uses one if there is one and it would help.
    void UseItem();

    // Each frame.
    void ProcessUpdate();

    // A moment ago the last one was used. Who taps twice means that one, not the way to more.
    bool HasJustRunOut() const;

    const std::string& GetItemName() const { return itemType; }

    void Describe(Fields& fields) override;

protected:
    virtual bool WouldHelp() const = 0;
    virtual bool IsNeeded() = 0; // asked only when it would help
    virtual void Apply() = 0;

    const UsableItemServices& Services() const { return *services; }

    // Set by designers
    float valueProcentForAuto = 0.0f; // the share of the maximum from which on it is used by itself

private:
    bool CanUse() const { return itemCount > 0 && WouldHelp(); }
    void OnCountChanged(const StorageEventParametrs& parametrs);
    void OnPauseEnded(const PauseEventParametrs&) { ReadSetting(); }
    void ReadSetting();

    // Set by designers
    std::string itemType;
    std::string useSound;
    std::string visualEffect;

    std::optional<UsableItemServices> services;
    ParentedVFXParameters vfxParams;
    int itemCount = 0;
    double useTime = std::numeric_limits<double>::lowest(); // of the last one; real time
    bool canAutoUse = true;
};
