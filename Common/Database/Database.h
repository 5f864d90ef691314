#pragma once

#include "Common/Database/IDatabaseManager.h"
#include "Engine/Data/Assets.h"

#include <concepts>
#include <vector>

// A list of catalogue entries, in the order of the designers.
class IDatabase : public Asset
{
public:
    // Adds all entries to the list.
    virtual void GetAll(std::vector<const IInfo*>& entries) const = 0;
};

// Made known beside the code of its entries: `static const AssetClass<Database<ItemInfo>>
// databaseClass{"ItemDatabase"};`
template <std::derived_from<IInfo> T>
class Database final : public IDatabase
{
public:
    // Of this list only; IDatabaseManager knows all. Fails when there is none.
    const T& GetInfo(std::string_view entityName) const
    {
        for (const T* entity : entities)
            if (entity->GetName() == entityName)
                return *entity;
        throw KeyNotFoundException("No entity with name `" + std::string(entityName) +
                                   "` in Database: " + std::string(TypeName<Database>()));
    }

    const std::vector<T*>& GetEntities() const { return entities; }

    void GetAll(std::vector<const IInfo*>& entries) const override
    {
        for (const T* entity : entities)
            if (entity)
                entries.push_back(entity);
    }

    void Describe(Fields& fields) override { fields.Entries("entities", entities); }

private:
    std::vector<T*> entities;
};
