#pragma once

#include "Engine/Data/Fields.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Data that objects share and nobody copies: a weapon's values, a picture, a sound. Made known by an AssetClass beside
// its code. Assets are compared by identity and live as long as the program.
class Asset
{
public:
    Asset() = default;
    Asset(const Asset&) = delete;
    Asset& operator=(const Asset&) = delete;
    virtual ~Asset() = default;

    // The file it came from; empty for one that was described within another.
    const std::string& FileName() const { return fileName; }

    virtual void Describe(Fields&) {}

    // After all fields are read. References to other assets are set, but those may not be loaded themselves. May fail
    // with a DataError that says what is wrong between the fields.
    virtual void Loaded() {}

private:
    friend class Assets;
    std::string fileName;
    bool isBroken = false; // its data had errors: nobody may find it
};

class AssetClassInfo
{
public:
    AssetClassInfo(std::string name, size_t size, std::unique_ptr<Asset> (*create)());

private:
    friend class Assets;
    std::string name;
    size_t size;
    std::unique_ptr<Asset> (*create)();
    FieldList fields;
    bool isDescribed = false;
};

// `static const AssetClass<WeaponInfo> assetClass{"WeaponInfo"};`
template <class T>
class AssetClass
{
public:
    explicit AssetClass(std::string name)
        : info(std::move(name), sizeof(T), []() -> std::unique_ptr<Asset> { return std::make_unique<T>(); })
    {
    }

private:
    AssetClassInfo info;
};

// Assets whose files are not JSON, such as pictures: `static const AssetFiles pictures{".png", LoadPicture};`
class AssetFiles
{
public:
    // Gets the file's name in Content/, with its ending.
    using Load = std::unique_ptr<Asset> (*)(const std::string& name);
    AssetFiles(std::string ending, Load load);
};

class Assets
{
public:
    // Loads a file once; later calls return the same asset. Fails with a DataError.
    static Asset& Get(const std::string& name);

    template <class T>
    static T& Get(const std::string& name)
    {
        if (T* asset = dynamic_cast<T*>(&Get(name)))
            return *asset;
        throw DataError(name + ": is not a " + std::string(TypeName<T>()));
    }

    // The first loaded asset that is a T, or none.
    template <class T>
    static T* FindLoaded()
    {
        for (const auto& asset : all)
            if (T* found = dynamic_cast<T*>(asset.get()); found && !asset->isBroken)
                return found;
        return nullptr;
    }

    // An asset described within another file. None after an error.
    static Asset* Make(const DataValue& value, DataReader& reader);

    // Reads an entry that stands by itself, as if nothing else were being read. When that fails, nobody finds the
    // assets that came with it.
    static void ReadApart(const std::function<void()>& read);
    static bool IsReadingEntry();

    // Keeps an asset that was made in code.
    template <class T>
    static T& Add(std::unique_ptr<T> asset)
    {
        T& result = *asset;
        all.push_back(std::move(asset));
        return result;
    }

    // Looks up the templates that assets name, unless templates are being read.
    static void ResolveTemplates();

private:
    friend class World;

    static Asset& Read(const std::string& name);
    static Asset* Create(const DataValue& value, DataReader& reader, const std::string& fileName);
    static void ForgetSince(size_t count);
    static void Clear();

    static inline std::vector<std::unique_ptr<Asset>> all;
};
