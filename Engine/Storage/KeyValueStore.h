#pragma once

#include <condition_variable>
#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <thread>
#include <variant>
#include <vector>

// What the device remembers between runs: texts and whole numbers by name. The file on disk is always a whole one: the
// old or the new, whenever the program ends.
class KeyValueStore
{
public:
    // The game's own. It keeps everything in memory only until a file is opened.
    static KeyValueStore& Main();

    KeyValueStore() = default;
    explicit KeyValueStore(const std::filesystem::path& file) { Open(file); }
    ~KeyValueStore();

    // Takes the place of all that was there. A missing file is an empty store. One that makes no sense is put aside;
    // where that fails, or the file may not be opened, nothing is ever written, so that nobody's saved data is lost.
    void Open(const std::filesystem::path& newFile);

    // Ends the use of the file, with everything written, and forgets all.
    void Close();

    bool Has(std::string_view key) const;
    std::vector<std::string> Keys() const;

    // An entry of the other kind counts as missing.
    std::string GetText(std::string_view key, std::string_view fallback = {}) const;
    int GetInt(std::string_view key, int fallback = 0) const;

    void SetText(std::string_view key, std::string_view value);
    void SetInt(std::string_view key, int value);
    void Remove(std::string_view key);

    // For an entry that makes no sense and will be replaced: keeps a copy of it under a name of its own.
    void KeepCopy(std::string_view key);

    // Writes all of it as it is now, in the background. One write covers all changes since the last.
    void Save();

    // The same, but on disk when this returns. False when it cannot be written.
    bool SaveNow();

    // Whether the last write failed, as on a full disk, or none is possible.
    bool HasFailed();

    // Whether none is, since there is a file that could not be read.
    bool IsLocked() const { return !writer.joinable() && !file.empty(); }

private:
    using Entries = std::map<std::string, std::variant<int, std::string>, std::less<>>;

    // False when the file must not be written.
    bool Read();
    bool PutAside();
    std::filesystem::path FreeNameAside() const;
    void WriteInBackground();

    // Returns what is wrong.
    static std::string Write(const std::filesystem::path& file, const Entries& entries);

    std::filesystem::path file;
    Entries entries;

    // Shared with the writer.
    std::mutex mutex;
    std::condition_variable changed;
    std::optional<Entries> waiting;
    bool isWriting = false;
    bool isClosing = false;
    bool hasFailed = false;
    std::thread writer;
};
