#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Objects/Component.h"
#include "Global/Preference/ICryptographyManager.h"
#include "Global/Preference/IJSONSerializer.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Preference/IPreferenceVersionManager.h"
#include "Global/Preference/ISerializationKeyBuilder.h"
#include "Global/Preference/WorkingThreadExecuter.h"
#include "Global/Threads/IMainThreadExecutor.h"

#include <map>
#include <optional>
#include <vector>

class SceneLoading;

// Keeps all values in memory. Changes are turned into JSON on a thread of its own, then encrypted and written to the
// device's store on the main thread.
class PreferenceManager final : public Component, public IPreferenceManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<IMainThreadExecutor, ISerializationKeyBuilder, IJSONSerializer,
                                        IPreferenceVersionManager, ICryptographyManager>;

    void EmergencySave() override;
    bool HasValue(std::string_view key) const override;

    void PostResolved() override;
    void Frame() override;

    // A game in the background may be ended without notice.
    void ApplicationPaused(bool paused) override;
    void SwitchedOff() override;

private:
    struct Preference
    {
        std::string key;
        StoredValue value;

        // Numbers of changes, which grow with time: a write that comes late never replaces a newer one.
        uint64_t lastChange = 0;
        uint64_t lastWritten = 0;
    };

    // What is written together.
    struct Change
    {
        int index;
        uint64_t number;
        StoredValue value;
        std::string json;
    };
    struct Flush
    {
        std::vector<Change> changes;
        std::vector<std::string> keys; // all of them; empty when none is new
        std::string keysJson;
    };

    void Save(std::string_view key, StoredValue value) override;
    StoredValue Load(std::string_view key) override;
    void KeepDamaged(std::string_view key) override;

    void BeforeSceneLoad(const SceneLoading& loading);
    std::string EntryOf(std::string_view key) const; // its name in the store
    std::string EntryToRead(std::string_view key) const;
    void PullPrefs();
    StoredValue PullObject(std::string_view key);
    int Add(std::string_view key, StoredValue value);

    void PushDataParallel();
    Flush TakeChanges() const;
    void Serialize(Flush& flush) const;

    // Empty for a value that cannot be written.
    std::string TrySerialize(const StoredValue& value) const;
    void Write(const Flush& flush);

    Inject<IMainThreadExecutor> mainThreadExecutor;
    Inject<ISerializationKeyBuilder> keyBuilder;
    Inject<IJSONSerializer> jsonSerializer;
    Inject<ICryptographyManager> cryptographyManager;

    std::string namesOfCipher; // begin those of all entries: each cipher has a game of its own
    std::vector<Preference> cache;
    std::map<std::string, int, std::less<>> indices; // into cache
    std::vector<int> changes;                        // into cache: what is not written yet
    uint64_t changeCount = 0;
    size_t writtenKeys = 0;
    bool isOlderGameTaken = false; // then it counts no more

    std::optional<SlowUpdateProc> serializationUpdateProc;
    std::optional<WorkingThreadExecuter> workingThreadExecuter;
};
