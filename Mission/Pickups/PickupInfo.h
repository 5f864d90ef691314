#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"

class SceneObject;
class Sprite;

// A kind of thing that lies in the world until the player walks over it.
class PickupInfo : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return pickupName; }

    void Describe(Fields& fields) override;

    std::string pickupName;
    Ref<SceneObject> modelPrefab; // has a PickupObject
    std::string soundType;
};

class AmmoPickup final : public PickupInfo
{
public:
    void Describe(Fields& fields) override;

    std::string ammoName;
};

class CurrencyPickup final : public PickupInfo
{
public:
    void Describe(Fields& fields) override;

    std::string currencyName;
};

class WeaponPickup final : public PickupInfo
{
public:
    void Describe(Fields& fields) override;

    std::string weaponName;
};

// What the running quest looks for.
class QuestPickup final : public PickupInfo
{
public:
    void Describe(Fields& fields) override;

    Sprite* icon = nullptr;
    std::string titleKey;
};

// A piece of a collection.
class CollectionPickup final : public PickupInfo
{
public:
    void Describe(Fields& fields) override;

    std::string collectionName;
};
