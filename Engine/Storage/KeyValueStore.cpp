#include "Engine/Storage/KeyValueStore.h"

#include "Engine/Log/Log.h"
#include "Engine/Storage/SafeFile.h"

#include <nlohmann/json.hpp>

#include <fstream>
#include <sstream>

KeyValueStore& KeyValueStore::Main()
{
    static KeyValueStore store;
    return store;
}

KeyValueStore::~KeyValueStore()
{
    Close();
}

void KeyValueStore::Open(const std::filesystem::path& newFile)
{
    Close();
    file = newFile;
    if (Read())
        writer = std::thread([this] { WriteInBackground(); });
}

bool KeyValueStore::Read()
{
    std::error_code unknown;
    if (!std::filesystem::exists(file, unknown) && !unknown)
        return true;
    std::ostringstream text;
    std::ifstream stream(file, std::ios::binary);
    if (!stream)
    {
        Log::Error("The saved data in '{}' may not be opened, so nothing will be saved", file.string());
        return false;
    }
    if (!(text << stream.rdbuf()))
        return PutAside();
    const auto json = nlohmann::json::parse(text.str(), nullptr, false);
    if (!json.is_object())
        return PutAside();
    for (const auto& [key, value] : json.items())
        if (value.is_string())
            entries[key] = value.get<std::string>();
        else if (value.is_number_integer())
            entries[key] = value.get<int>();
    return true;
}

bool KeyValueStore::PutAside()
{
    const std::filesystem::path aside = FreeNameAside();
    std::error_code error;
    std::filesystem::rename(file, aside, error);
    if (error)
    {
        Log::Error("The saved data in '{}' can't be read, so nothing will be saved: {}", file.string(),
                   error.message());
        return false;
    }
    Log::Warning("The saved data in '{}' can't be read. It is now '{}'", file.string(), aside.string());
    return true;
}

std::filesystem::path KeyValueStore::FreeNameAside() const
{
    std::error_code unknown;
    for (int number = 1;; ++number)
        if (const std::filesystem::path name = fmt::format("{}.damaged{}", file.string(), number);
            !std::filesystem::exists(std::filesystem::symlink_status(name, unknown)))
            return name;
}

void KeyValueStore::Close()
{
    if (writer.joinable())
    {
        {
            const std::scoped_lock lock(mutex);
            isClosing = true;
        }
        changed.notify_all();
        writer.join();
    }
    isClosing = hasFailed = false;
    file.clear();
    entries.clear();
}

bool KeyValueStore::Has(std::string_view key) const
{
    return entries.contains(key);
}

std::vector<std::string> KeyValueStore::Keys() const
{
    std::vector<std::string> keys;
    for (const auto& [key, value] : entries)
        keys.push_back(key);
    return keys;
}

std::string KeyValueStore::GetText(std::string_view key, std::string_view fallback) const
{
    const auto entry = entries.find(key);
    const auto* text = entry == entries.end() ? nullptr : std::get_if<std::string>(&entry->second);
    return text ? *text : std::string(fallback);
}

int KeyValueStore::GetInt(std::string_view key, int fallback) const
{
    const auto entry = entries.find(key);
    const auto* number = entry == entries.end() ? nullptr : std::get_if<int>(&entry->second);
    return number ? *number : fallback;
}

void KeyValueStore::SetText(std::string_view key, std::string_view value)
{
    entries.insert_or_assign(std::string(key), std::string(value));
}

void KeyValueStore::SetInt(std::string_view key, int value)
{
    entries.insert_or_assign(std::string(key), value);
}

void KeyValueStore::Remove(std::string_view key)
{
    if (const auto entry = entries.find(key); entry != entries.end())
        entries.erase(entry);
}

void KeyValueStore::KeepCopy(std::string_view key)
{
    const auto entry = entries.find(key);
    if (entry == entries.end())
        return;
    for (int number = 1;; ++number)
    {
        const auto [copy, isNew] = entries.try_emplace(fmt::format("{}.damaged{}", key, number), entry->second);
        if (isNew || copy->second == entry->second)
            return;
    }
}

void KeyValueStore::Save()
{
    if (!writer.joinable())
        return;
    {
        const std::scoped_lock lock(mutex);
        waiting = entries;
    }
    changed.notify_all();
}

bool KeyValueStore::HasFailed()
{
    const std::scoped_lock lock(mutex);
    return hasFailed || IsLocked();
}

bool KeyValueStore::SaveNow()
{
    if (!writer.joinable())
        return !IsLocked();
    Save();
    std::unique_lock lock(mutex);
    changed.wait(lock, [this] { return !waiting && !isWriting; });
    return !hasFailed;
}

void KeyValueStore::WriteInBackground()
{
    std::unique_lock lock(mutex);
    for (;;)
    {
        changed.wait(lock, [this] { return waiting || isClosing; });
        if (!waiting)
            return;
        const Entries snapshot = std::move(*waiting);
        waiting.reset();
        isWriting = true;
        lock.unlock();
        const std::string error = Write(file, snapshot);
        lock.lock();
        isWriting = false;
        if (!error.empty() && !hasFailed) // it is tried again and again
            Log::Error("Saved data: {}", error);
        hasFailed = !error.empty();
        changed.notify_all();
    }
}

std::string KeyValueStore::Write(const std::filesystem::path& file, const Entries& entries)
{
    nlohmann::json json = nlohmann::json::object();
    for (const auto& [key, value] : entries)
        std::visit([&](const auto& held) { json[key] = held; }, value);
    try
    {
        SafeFile::Write(file, json.dump(1, '\t', false, nlohmann::json::error_handler_t::replace));
        return {};
    }
    catch (const std::exception& error)
    {
        return error.what();
    }
}
