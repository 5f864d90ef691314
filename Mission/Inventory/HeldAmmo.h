#pragma once

#include "Bindero/Core/Inject.h"

#include <string>
#include <string_view>

class IStorageManager;
class IWeapon;
class RangeWeaponInfo;
class WeaponInfo;

// The ammunition of the weapon in hand: what is loaded, and what is carried besides. The storage keeps both counts.
class HeldAmmo final
{
public:
    static constexpr int InfinityCount = 999;

    HeldAmmo();

    // The entry in the catalogue and what became of it by stats and modifications; both must live as long as they are
    // here.
    void Take(const WeaponInfo& entry, const IWeapon& calculated);

    // Reads the counts as they are stored.
    void Read();

    // False for what strikes.
    bool IsUsed() const { return info; }

    int Loaded() const;
    int Carried() const { return carried; }
    bool IsFull() const { return Loaded() == ClipSize(); }
    bool HasRounds() const { return info && (isInfinite || Loaded() > 0 || carried > 0); }

    // What was thrown was the last one.
    bool IsUsedUp() const;

    void SetLoaded(int count);

    // Fills the clip with what is carried.
    void Reload();

    // Somebody else changed a count. Returns false when it is another ammunition's.
    bool WasChanged(std::string_view item, int count);

    bool isInfinite = false;
    bool isInVehicle = false; // with weapons of its own; the one in hand keeps its count

private:
    int ClipSize() const;
    void SetCarried(int count);

    Inject<IStorageManager> storageManager;
    const RangeWeaponInfo* info = nullptr; // none for what strikes
    const IWeapon* weapon = nullptr;
    std::string cartridgeItem; // counts the rounds in the clip
    int carried = 0;
};
