#pragma once

#include "Engine/Data/DataValue.h"

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

class Asset;
class Component;
class NameKind;
class SceneObject;
class Tracked;
class TypeKey;

// Everything that was wrong with a data file, a line each.
class DataError : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// Reads one data file and collects all its errors with their places.
class DataReader
{
public:
    // The file's name without its ending, as in references.
    explicit DataReader(std::string file);
    ~DataReader();

    const std::string& File() const { return file; }

    // The parsed file; fails when it is missing, broken, too large or nested too deeply.
    DataValue Parse();

    // The same for a text that comes from elsewhere.
    DataValue Parse(std::string_view text);

    // For texts by other programs or versions: unknown fields are passed over, and there are no short forms.
    void SetForeign() { isForeign = true; }
    bool IsForeign() const { return isForeign; }

    // Names the part that is being read, for messages, until it goes out of scope.
    class Place
    {
    public:
        Place(DataReader& reader, std::string name) : reader(reader) { reader.places.push_back(std::move(name)); }
        ~Place() { reader.places.pop_back(); }
        Place(const Place&) = delete;

    private:
        DataReader& reader;
    };

    void Error(std::string_view message);
    bool HasErrors() const { return !errors.empty(); }

    // Fails with all errors, if there were any.
    void Finish() const;

    // References to objects and components are looked up once the whole file is read. A text is a path: "." is the
    // object itself, "./Door" below it, "../Door" beside it, "House/Door" from the top of the file, "/Houses/Villa" a
    // template in another file, "/Houses/Villa:Door" an object in it.
    using SetReference = void (*)(void* field, void* target);
    void ReadReference(const DataValue& value, const TypeKey* component, void* field, SetReference set);

    // For what needs other objects of the file: resolve(owner) is called once they are all there, with the object that
    // is being read now.
    void ReadLater(std::function<void(SceneObject* owner)> resolve);

    // The object at a path as in references, seen from one of the objects; none when there isn't one.
    SceneObject* FindObject(std::string_view path, SceneObject* from) const;
    void ResolveReferences(const std::vector<std::unique_ptr<SceneObject>>& top);
    void SetOwner(SceneObject* newOwner) { owner = newOwner; }

    // Fails when the file asks for more objects than any scene needs: templates in templates multiply quickly.
    void CountObjects(int more);

    // The asset that a value names, "/Weapons/Pistol", or describes on the spot. None after an error.
    Asset* ReadAsset(const DataValue& value);

    // Reads each entry of a list by itself, once the whole file is read. Wrong ones are told in the log and cost this
    // file nothing.
    struct EntryList
    {
        void* list;
        void (*add)(void* list, const DataValue& value, DataReader& reader);
        void (*removeLast)(void* list);
    };
    void ReadEntries(const DataValue& value, const EntryList& entries);

    // Each text of the value must name something of this kind. A wrong name is an error of the entry that is being
    // read; elsewhere it is only told, as whatever has it works without it.
    void CheckNames(const DataValue& value, const NameKind& kind);

    // Those that could not be checked when they were read.
    static void CheckWaitingNames();
    static void ForgetWaitingNames();

private:
    struct Later
    {
        std::function<void(SceneObject* owner)> resolve;
        std::vector<std::string> places;
        SceneObject* owner;
    };

    void ReadEntry(const DataValue& value, const EntryList& entries, const std::string& place);
    void CheckName(const std::string& name, const NameKind& kind);
    std::string WithPlace(std::string_view message) const;

    std::string file;
    std::unique_ptr<nlohmann::ordered_json> json;
    std::vector<std::string> places;
    std::vector<std::string> errors;
    std::vector<Later> later;
    const std::vector<std::unique_ptr<SceneObject>>* top = nullptr;
    SceneObject* owner = nullptr;
    int objectCount = 0;
    bool isForeign = false;
};
