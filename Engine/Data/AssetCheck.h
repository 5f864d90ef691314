#pragma once

#include "Engine/Data/Assets.h"

#include <functional>
#include <string>

// What is wrong with an asset, told with its file and place. An entry of a list is then left out.
class AssetFaults
{
public:
    explicit AssetFaults(DataReader& reader) : reader(reader) {}

    void Require(bool isRight, std::string field, std::string_view message);

    // A reference, an asset or a text that must name something.
    template <class T>
    void RequireSet(std::string field, const T& value)
    {
        Require(!(value == T{}), std::move(field), "must be set");
    }

private:
    DataReader& reader;
};

class AssetChecks
{
public:
    // For when the reader has looked up all that the asset names.
    static void RunLater(const Asset& asset, DataReader& reader);

    // Whether pictures and sounds are read to their ends as soon as they are named, so that those that are cut off are
    // found. Else they are read when they are needed.
    static inline bool areThorough = false;

protected:
    explicit AssetChecks(std::function<void(const Asset&, AssetFaults&)> check);
};

// What every asset of a class and its subclasses must fulfil once all that it names is there. Made known beside its
// code: `static const AssetCheck<VehicleInfo> assetCheck{CheckVehicle};`
template <class T>
class AssetCheck : private AssetChecks
{
public:
    explicit AssetCheck(void (*check)(const T&, AssetFaults&))
        : AssetChecks(
              [check](const Asset& asset, AssetFaults& faults)
              {
                  if (const T* typed = dynamic_cast<const T*>(&asset))
                      check(*typed, faults);
              })
    {
    }
};
