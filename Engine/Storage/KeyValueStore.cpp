#include "Engine/Storage/KeyValueStore.h"

#include "Engine/Log/Log.h"
#include "Engine/Storage/SafeFile.h"

#include <nlohmann/json.hpp>

#include <fstream>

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
    Read();
    writer = std::thread([this] { WriteInBackground(); });
}

void KeyValueStore::Read()
{
    std::ifstream stream(file, std::ios::binary);
    if (!stream)
        return;
    const std::string text(std::istreambuf_iterator<char>(stream), {});
    const auto json = nlohmann::json::parse(text, nullptr, false);
    if (!json.is_object())
    {
        Log::Warning("The saved data in '{}' is damaged and was put aside", file.string());
        std::error_code ignored;
        std::filesystem::rename(file, file.string() + ".damaged", ignored);
        return;
    }
    for (const auto& [key, value] : json.items())
        if (value.is_string())
            entries[key] = value.get<std::string>();
        else if (value.is_number_integer())
            entries[key] = value.get<int>();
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
    isClosing = false;
    file.clear();
    entries.clear();
}

bool KeyValueStore::Has(std::string_view key) const
{
    return entries.contains(key);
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

bool KeyValueStore::SaveNow()
{
    if (!writer.joinable())
        return true;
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
        const bool isWritten = Write(file, snapshot);
        lock.lock();
        isWriting = false;
        hasFailed = !isWritten;
        changed.notify_all();
    }
}

bool KeyValueStore::Write(const std::filesystem::path& file, const Entries& entries)
{
    nlohmann::json json = nlohmann::json::object();
    for (const auto& [key, value] : entries)
        std::visit([&](const auto& held) { json[key] = held; }, value);
    try
    {
        SafeFile::Write(file, json.dump(1, '\t', false, nlohmann::json::error_handler_t::replace));
        return true;
    }
    catch (const std::exception& error)
    {
        Log::Error("Saved data: {}", error.what());
        return false;
    }
}
