/*
 * Keeps the component classes in one list sorted by name, and makes components of each class. An
 * info enters itself when it is constructed, and lookups by name are binary searches that rely on
 * that order. The first component that Create makes also tells the layout of its class: its
 * members announce their addresses during construction, and these become offsets that hold for
 * later components. Offsets for casts are found on first use and kept.
 */
#include "Engine/Objects/ComponentClass.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace
{
struct Announced
{
    const void* member;
    const TypeKey* type;
    const TypeKey* owner;
};
// Collects the members of the component that is being constructed on this thread. While it is
// null, announcements are dropped.
thread_local std::vector<Announced>* announced = nullptr;

// The list is a static within a function so that it exists as soon as the first ComponentClass
// constant enters itself, whichever file is initialised first.
std::vector<const ComponentClassInfo*>& Classes()
{
    static std::vector<const ComponentClassInfo*> classes;
    return classes;
}
}

AnnouncedMember::AnnouncedMember(const TypeKey& type, const TypeKey& owner)
{
    if (announced)
        announced->push_back({this, &type, &owner});
}

ComponentClassInfo::ComponentClassInfo(std::string name, std::string_view typeName, size_t size,
                                       SingletonMark singleton, uint32_t callbacks, TypeKeys requiredComponents,
                                       std::optional<TypeKeys> postResolveDependency,
                                       bool (*isClassOf)(const Component&), std::unique_ptr<Component> (*construct)())
    : name(std::move(name)), typeName(typeName), size(size), singleton(singleton), callbacks(callbacks),
      requiredComponents(std::move(requiredComponents)), postResolveDependency(std::move(postResolveDependency)),
      isClassOf(isClassOf), construct(construct)
{
    auto& classes = Classes();
    const auto place = std::lower_bound(classes.begin(), classes.end(), this,
                                        [](const auto* a, const auto* b) { return a->Name() < b->Name(); });
    // The search gives the first name that isn't less than the new one, so an equal name can only
    // stand right there. With A and C in the list, B finds C and is inserted before it.
    if (place != classes.end() && (*place)->Name() == Name())
        throw std::logic_error("Two component classes are named " + Name());
    classes.insert(place, this);
}

const ComponentClassInfo* ComponentClassInfo::Find(std::string_view name)
{
    const auto& classes = Classes();
    const auto place = std::lower_bound(classes.begin(), classes.end(), name,
                                        [](const auto* info, std::string_view name) { return info->Name() < name; });
    return place != classes.end() && (*place)->Name() == name ? *place : nullptr;
}

const ComponentClassInfo* ComponentClassInfo::FindDefault(const TypeKey& type)
{
    // The list is ordered by name and not by type, so this has to look through it.
    for (const ComponentClassInfo* info : Classes())
        if (info->singleton == AddedWhereRequired && info->typeName == type.Name())
            return info;
    return nullptr;
}

const std::vector<const ComponentClassInfo*>& ComponentClassInfo::All()
{
    return Classes();
}

void* ComponentClassInfo::FindOffset(Component& component, const TypeKey& key) const
{
    // More keys may exist than when the table was last sized. New entries are Unknown, which Cast
    // treats like an index beyond the end.
    if (offsets.size() < TypeKey::All().size())
        offsets.resize(TypeKey::All().size(), Unknown);
    void* result = key.TryCast(component);
    // Counted from the Component part, as Cast adds it there: a component at 1000 whose requested
    // type lies at 1024 gives 24. A negative offset is possible, too.
    offsets[key.Index()] = result ? static_cast<char*>(result) - reinterpret_cast<char*>(&component) : NotOfType;
    return result;
}

void ComponentClassInfo::ReadFields(const DataValue& value, Component& component, DataReader& reader) const
{
    if (value.Has(EnabledMember))
        ReadField(value[EnabledMember], component.enabled, reader);
    fields.Read(value, &component, reader);
}

std::unique_ptr<Component> ComponentClassInfo::Create() const
{
    if (isKnown)
    {
        auto component = construct();
        component->info = this;
        return component;
    }

    // All components of a class have their members at the same places: the first one tells where.
    std::vector<Announced> members;
    // A constructor may itself create the first component of another class. That one gets its own
    // list, and the outer list is put back afterwards, also on failure, since `members` dies with
    // this call.
    auto* outer = std::exchange(announced, &members);
    std::unique_ptr<Component> component;
    try
    {
        component = construct();
    }
    catch (...)
    {
        announced = outer;
        throw;
    }
    announced = outer;

    component->info = this;
    const ObjectBounds bounds = ObjectBounds::Of(*component, typeName, size);
    // Stored only after all checks have passed. When one throws, isKnown stays false and the next
    // Create examines the class again.
    std::vector<ptrdiff_t> places;
    for (const Announced& announcement : members)
    {
        const std::string field = fmt::format("the injected {}", announcement.type->Name());
        bounds.Require(announcement.member, field);
        if (!Cast(*component, *announcement.owner))
            throw std::logic_error(fmt::format("{} has {}, but is no {}", typeName, field, announcement.owner->Name()));
        places.push_back(static_cast<const char*>(announcement.member) - reinterpret_cast<char*>(component.get()));
    }
    fields = FieldList::Of(*component, typeName, size);
    announcedMembers = std::move(places);
    isKnown = true;
    return component;
}
