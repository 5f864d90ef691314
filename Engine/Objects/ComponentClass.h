#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/TypeKey.h"

#include <cstddef>
#include <memory>
#include <optional>
#include <string>

// A member that tells its component's class that it is there, such as an injected field. It must lie in the component
// itself, and only components that are an `owner` may have it.
class AnnouncedMember
{
protected:
    AnnouncedMember(const TypeKey& type, const TypeKey& owner);
    AnnouncedMember(const AnnouncedMember&) {}
    AnnouncedMember& operator=(const AnnouncedMember&) { return *this; }
    ~AnnouncedMember() = default;
};

// Marks a class whose own objects are roots of beans. Classes derived from it must say so again.
enum SingletonMark
{
    NotSingleton,
    Singleton,
    AddedWhereRequired // data files may leave it out where another component requires it
};

// Everything that the engine knows of one class of components.
class ComponentClassInfo
{
public:
    const std::string& Name() const { return name; }

    // As the source spells it.
    std::string_view TypeName() const { return typeName; }

    static const ComponentClassInfo* Find(std::string_view name);

    // The class of this type when it is marked as AddedWhereRequired, else none.
    static const ComponentClassInfo* FindDefault(const TypeKey& type);

    // All classes, ordered by name.
    static const std::vector<const ComponentClassInfo*>& All();

    bool IsSingleton() const { return singleton == Singleton; }
    bool Has(Callback callback) const { return callbacks & static_cast<uint32_t>(callback); }

    // A component of this class as the type of a key, or none when the class isn't one.
    void* Cast(Component& component, const TypeKey& key) const
    {
        const ptrdiff_t offset = key.Index() < static_cast<int>(offsets.size()) ? offsets[key.Index()] : Unknown;
        if (offset == Unknown)
            return FindOffset(component, key);
        return offset == NotOfType ? nullptr : reinterpret_cast<char*>(&component) + offset;
    }

    // Where the announced members of a component lie, in order of declaration, base classes first.
    const std::vector<ptrdiff_t>& AnnouncedMembers() const { return announcedMembers; }

    // Classes that must be on the same object.
    const std::vector<const TypeKey*>& RequiredComponents() const { return requiredComponents; }

    // The types that a bean of this class is started after; none when neither the class nor a base class says so.
    const std::optional<std::vector<const TypeKey*>>& PostResolveDependency() const { return postResolveDependency; }

    // Whether a component is of this class or one derived from it.
    bool IsClassOf(const Component& component) const { return isClassOf(component); }

    // Fails with a std::logic_error when the class has members where it may not have them.
    std::unique_ptr<Component> Create() const;

    // What components of this class describe.
    const FieldList& DescribedFields() const
    {
        if (!isKnown)
            Create();
        return fields;
    }
    void CopyFields(Component& to, const Component& from) const { fields.Copy(&to, &from); }
    void ReadFields(const DataValue& value, Component& component, DataReader& reader) const;

    // One that Describe has named; none when there isn't one.
    const Operation* FindOperation(std::string_view operation) const { return fields.FindOperation(operation); }

protected:
    using TypeKeys = std::vector<const TypeKey*>;

    ComponentClassInfo(std::string name, std::string_view typeName, size_t size, SingletonMark singleton,
                       uint32_t callbacks, TypeKeys requiredComponents, std::optional<TypeKeys> postResolveDependency,
                       bool (*isClassOf)(const Component&), std::unique_ptr<Component> (*construct)());
    ~ComponentClassInfo() = default;

private:
    static constexpr ptrdiff_t Unknown = PTRDIFF_MAX;
    static constexpr ptrdiff_t NotOfType = PTRDIFF_MIN;

    void* FindOffset(Component& component, const TypeKey& key) const;

    std::string name;
    std::string_view typeName;
    size_t size;
    SingletonMark singleton;
    uint32_t callbacks;
    TypeKeys requiredComponents;
    std::optional<TypeKeys> postResolveDependency;
    bool (*isClassOf)(const Component&);
    std::unique_ptr<Component> (*construct)();
    mutable std::vector<ptrdiff_t> offsets;
    mutable std::vector<ptrdiff_t> announcedMembers;
    mutable FieldList fields;
    mutable bool isKnown = false; // the two above were told by a first component
};

// A list of types, as in `using RequiredComponents = Types<Rigidbody, Collider>;`
template <class... T>
struct Types
{
    static std::vector<const TypeKey*> Keys() { return {&KeyOf<T>()...}; }
};

// Makes a class known: `static const ComponentClass<StorageManager> componentClass{"StorageManager", Singleton};`
// The operations that the class overrides among the callbacks of Component are called, the others cost nothing.
template <class T>
class ComponentClass final : public ComponentClassInfo
{
public:
    explicit ComponentClass(std::string name, SingletonMark singleton = NotSingleton)
        : ComponentClassInfo(
              std::move(name), ::TypeName<T>(), sizeof(T), singleton, Callbacks(), Required(), PostResolveDependency(),
              [](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; },
              []() -> std::unique_ptr<Component> { return std::make_unique<T>(); })
    {
        Known() = this;
    }

    static const ComponentClassInfo& Get()
    {
        if (!Known())
            throw std::logic_error(std::string(::TypeName<T>()) + " has no ComponentClass");
        return *Known();
    }

private:
    static const ComponentClassInfo*& Known()
    {
        static const ComponentClassInfo* known = nullptr;
        return known;
    }

    static constexpr uint32_t Callbacks()
    {
        uint32_t result = 0;
#define CALLBACK(name)                                                                                                 \
    if constexpr (!std::is_same_v<decltype(&T::name), decltype(&Component::name)>)                                     \
        result |= static_cast<uint32_t>(Callback::name);
        CALLBACK(Created)
        CALLBACK(Started)
        CALLBACK(SwitchedOn)
        CALLBACK(SwitchedOff)
        CALLBACK(Frame)
        CALLBACK(PhysicsStep)
        CALLBACK(LateFrame)
        CALLBACK(AnimatorIK)
        CALLBACK(CollisionEntered)
        CALLBACK(TriggerEntered)
        CALLBACK(TriggerStayed)
        CALLBACK(TriggerExited)
        CALLBACK(ApplicationPaused)
        CALLBACK(ApplicationFocused)
        CALLBACK(Rearranged)
#undef CALLBACK
        return result;
    }

    static std::vector<const TypeKey*> Required()
    {
        if constexpr (requires { typename T::RequiredComponents; })
            return T::RequiredComponents::Keys();
        else
            return {};
    }

    static std::optional<TypeKeys> PostResolveDependency()
    {
        if constexpr (requires { typename T::PostResolveDependency; })
            return T::PostResolveDependency::Keys();
        else
            return {};
    }
};
