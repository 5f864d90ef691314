#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/Database/IInfo.h"
#include "Common/Database/ShopCategory.h"

#include <stdexcept>
#include <string_view>
#include <vector>

class KeyNotFoundException : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

class InvalidCastException : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// The catalogue: all entries of all databases, by their keys.
class IDatabaseManager : public virtual IBean
{
public:
    // Fails when there is no entry with this key, or it is no T.
    template <class T>
    const T& GetInfo(std::string_view infoName) const
    {
        const IInfo* info = Find(infoName);
        if (!info)
            throw KeyNotFoundException("No entry '" + std::string(infoName) + "' in the catalogue");
        if (const T* typed = dynamic_cast<const T*>(info))
            return *typed;
        throw InvalidCastException("The catalogue entry '" + std::string(infoName) + "' is of another type");
    }

    // The same for what one can do without: none then. A key that no entry has is told once; "", "None" and "Ammo/None"
    // name nothing.
    template <class T>
    const T* FindInfo(std::string_view infoName) const
    {
        const IInfo* info = Find(infoName);
        if (!info)
            TellMissing(infoName);
        return dynamic_cast<const T*>(info);
    }

    // The same for each of a list, without those that are none.
    template <class T>
    std::vector<const T*> FindInfos(const std::vector<std::string>& infoNames) const
    {
        std::vector<const T*> result;
        for (const std::string& name : infoNames)
            if (const T* info = FindInfo<T>(name))
                result.push_back(info);
        return result;
    }

    // Every entry that is a T, in the order of the catalogue.
    template <class T>
    std::vector<const T*> GetAllInfoByType() const
    {
        std::vector<const T*> result;
        for (const IInfo* info : All())
            if (const T* typed = dynamic_cast<const T*>(info))
                result.push_back(typed);
        return result;
    }

    template <class T>
    std::vector<const T*> GetAllInfoByShopCategory(ShopCategory category) const
    {
        std::vector<const T*> result = GetAllInfoByType<T>();
        std::erase_if(result, [&](const T* info) { return info->shopCategory != category; });
        return result;
    }

    // None, too, when the entry is no T.
    template <class T>
    const T* Find(std::string_view infoName) const
    {
        return dynamic_cast<const T*>(Find(infoName));
    }

    virtual void TellMissing(std::string_view infoName) const = 0;
    virtual const IInfo* Find(std::string_view infoName) const = 0; // tells nobody
    virtual const std::vector<const IInfo*>& All() const = 0;
};
