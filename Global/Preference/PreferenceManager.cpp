#include "Global/Preference/PreferenceManager.h"

#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Engine/Time/Time.h"

#include <algorithm>

static const ComponentClass<PreferenceManager> componentClass{"PreferenceManager"};

namespace
{
constexpr float SerializationCountdown = 2.0f; // seconds; with the way to the disk 3 at most
}

void PreferenceManager::PostResolved()
{
    workingThreadExecuter.emplace();
    Scenes::OnLoading.Add({this, &PreferenceManager::BeforeSceneLoad});
    namesOfCipher = cryptographyManager->Encrypt("names");
    PullPrefs();
    serializationUpdateProc.emplace(Delegate<>(this, &PreferenceManager::PushDataParallel), SerializationCountdown,
                                    true);
}

void PreferenceManager::Frame()
{
    serializationUpdateProc->ProceedOnFixedUpdate(
        std::min(Time::UnscaledDelta(), SerializationCountdown)); // a paused game may be ended, too
}

void PreferenceManager::ApplicationPaused(bool paused)
{
    if (paused && workingThreadExecuter)
        EmergencySave();
}

void PreferenceManager::BeforeSceneLoad(const SceneLoading&)
{
    if (workingThreadExecuter)
        EmergencySave();
}

void PreferenceManager::SwitchedOff()
{
    if (!workingThreadExecuter)
        return;
    workingThreadExecuter.reset();
    EmergencySave();
}

std::string PreferenceManager::EntryOf(std::string_view key) const
{
    return keyBuilder->BuildKey(namesOfCipher + std::string(key));
}

// Older games didn't name their cipher. Theirs are never written, for they may be another cipher's.
std::string PreferenceManager::EntryToRead(std::string_view key) const
{
    const std::string entry = EntryOf(key);
    return isOlderGameTaken || KeyValueStore::Main().Has(entry) ? entry : keyBuilder->BuildKey(key);
}

// Reading

void PreferenceManager::PullPrefs()
{
    const std::string entry = EntryToRead(keyBuilder->GetSerializationPostfix());
    if (!KeyValueStore::Main().Has(entry))
        return;
    try
    {
        const std::string json = cryptographyManager->Decrypt(KeyValueStore::Main().GetText(entry));
        for (const std::string& key : jsonSerializer->Deserialize<std::vector<std::string>>(json))
        {
            if (indices.contains(key))
                continue;
            const StoredValue value = PullObject(key);
            // An older game is taken over as a whole: what an older release changes in it later would fit no more.
            if (KeyValueStore::Main().Has(EntryOf(key)))
                Add(key, value);
            else
                Save(key, value);
        }
        isOlderGameTaken = true;
        if (entry == EntryOf(keyBuilder->GetSerializationPostfix()))
            writtenKeys = cache.size();
    }
    catch (const std::exception&) // which may quote what is secret
    {
        Log::Warning("The list of preferences is damaged, each will be looked for when it is asked for");
        KeyValueStore::Main().KeepCopy(entry);
    }
}

StoredValue PreferenceManager::PullObject(std::string_view key)
{
    const std::string entry = EntryToRead(key);
    if (!KeyValueStore::Main().Has(entry))
        return {};
    try
    {
        return jsonSerializer->Deserialize(cryptographyManager->Decrypt(KeyValueStore::Main().GetText(entry)));
    }
    catch (const std::exception&)
    {
        KeepDamaged(key);
        return {};
    }
}

void PreferenceManager::KeepDamaged(std::string_view key)
{
    Log::Warning("Preference '{}' is damaged and gets its default. A copy is kept", key);
    KeyValueStore::Main().KeepCopy(EntryOf(key));
}

int PreferenceManager::Add(std::string_view key, StoredValue value)
{
    const int index = static_cast<int>(cache.size());
    cache.push_back({std::string(key), std::move(value)});
    indices.emplace(key, index);
    return index;
}

StoredValue PreferenceManager::Load(std::string_view key)
{
    if (const auto found = indices.find(key); found != indices.end())
        return cache[found->second].value;
    // Its own entry may be there all the same, after the list of keys was lost.
    StoredValue value = PullObject(key);
    if (value.HasValue())
        Add(key, value);
    return value;
}

bool PreferenceManager::HasValue(std::string_view key) const
{
    return indices.contains(key) || KeyValueStore::Main().Has(EntryToRead(key));
}

// Writing

void PreferenceManager::Save(std::string_view key, StoredValue value)
{
    const auto found = indices.find(key);
    const int index = found != indices.end() ? found->second : Add(key, {});
    Preference& preference = cache[index];
    if (preference.lastChange == preference.lastWritten)
        changes.push_back(index);
    preference.lastChange = ++changeCount;
    preference.value = std::move(value);
}

void PreferenceManager::PushDataParallel()
{
    const auto flush = std::make_shared<Flush>(TakeChanges());
    if (flush->changes.empty() && flush->keys.empty())
    {
        if (KeyValueStore::Main().HasFailed()) // there may be room by now
            KeyValueStore::Main().Save();
        return;
    }
    workingThreadExecuter->Run(
        [this, flush]
        {
            Serialize(*flush);
            mainThreadExecutor->RunGlobal(
                [this, flush]
                {
                    Write(*flush);
                    KeyValueStore::Main().Save();
                },
                {"PreferenceManager", 141});
        });
}

void PreferenceManager::EmergencySave()
{
    Flush flush = TakeChanges();
    Serialize(flush);
    Write(flush);
    KeyValueStore::Main().SaveNow();
}

PreferenceManager::Flush PreferenceManager::TakeChanges() const
{
    Flush flush;
    for (const int index : changes)
        flush.changes.push_back({index, cache[index].lastChange, cache[index].value.Snapshot()});
    if (cache.size() > writtenKeys)
        for (const Preference& preference : cache)
            flush.keys.push_back(preference.key);
    return flush;
}

void PreferenceManager::Serialize(Flush& flush) const
{
    if (!flush.keys.empty())
        flush.keysJson = TrySerialize(StoredValue(flush.keys));
    for (Change& change : flush.changes)
        change.json = TrySerialize(change.value);
}

std::string PreferenceManager::TrySerialize(const StoredValue& value) const
{
    try
    {
        return jsonSerializer->Serialize(value);
    }
    catch (const std::exception& error)
    {
        // Left out, so that all others are written.
        Log::Error("A preference cannot be written: {}", error.what());
        return {};
    }
}

void PreferenceManager::Write(const Flush& flush)
{
    KeyValueStore& store = KeyValueStore::Main();
    // Keys are never removed, so the longer list is the newer one.
    if (flush.keys.size() > writtenKeys && !flush.keysJson.empty())
    {
        store.SetText(EntryOf(keyBuilder->GetSerializationPostfix()), cryptographyManager->Encrypt(flush.keysJson));
        writtenKeys = flush.keys.size();
    }
    for (const Change& change : flush.changes)
    {
        Preference& preference = cache[change.index];
        if (change.number <= preference.lastWritten)
            continue;
        if (!change.json.empty())
            store.SetText(EntryOf(preference.key), cryptographyManager->Encrypt(change.json));
        preference.lastWritten = change.number;
    }
    std::erase_if(changes, [this](int index) { return cache[index].lastChange == cache[index].lastWritten; });
}
