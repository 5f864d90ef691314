#pragma once

#include "Engine/Data/DataReader.h"
#include "Engine/Data/NameKind.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Data/Operation.h"
#include "Engine/Maths/Colour.h"
#include "Engine/Maths/Curve.h"
#include "Engine/Maths/Shapes.h"
#include "Engine/Objects/Ref.h"
#include "Engine/Objects/TypeKey.h"
#include "Engine/Time/DateTime.h"

#include <array>
#include <cstddef>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

// A member of that name says of what type a stored value is, beside its fields.
inline constexpr std::string_view TypeMember = "$type";

// Stands among the fields of any component, which may begin switched off.
inline constexpr std::string_view EnabledMember = "enabled";

// The memory of an object.
struct ObjectBounds
{
    std::string_view className;
    const void* start;
    size_t size;

    // `size` is that of the class it was made as, which T may be a base of.
    template <class T>
    static ObjectBounds Of(const T& object, std::string_view className, size_t size)
    {
        if constexpr (std::is_polymorphic_v<T>)
            return {className, dynamic_cast<const void*>(&object), size};
        else
            return {className, &object, size};
    }

    // Fails with a std::logic_error that names the class and the member when this lies elsewhere.
    void Require(const void* member, std::string_view memberName) const;
};

// How fields of one type are read and copied.
class FieldType
{
public:
    virtual ~FieldType() = default;

    // Tells the reader what it cannot use and leaves the field as it is.
    virtual void Read(const DataValue& value, void* field, DataReader& reader) const = 0;

    // References within a tree that is being copied are turned to the copy.
    virtual void Copy(void* to, const void* from) const = 0;

    // How many numbers a value consists of that may be mixed with another's; 0 when values can only be exchanged.
    virtual int FloatCount() const { return 0; }

    // Bytes of a value that is whole when they are copied; 0 for other types.
    virtual size_t PlainSize() const { return 0; }

    // Adds the field as compact JSON that Read understands. Fails for types that are never stored, for texts that
    // aren't UTF-8 and for what is not a number.
    virtual void Write(const void* field, std::string& json) const;
};

template <class T>
class CopiedFieldType final : public FieldType
{
public:
    void Read(const DataValue&, void*, DataReader& reader) const override { reader.Error("there is no such field"); }
    void Copy(void* to, const void* from) const override { *static_cast<T*>(to) = *static_cast<const T*>(from); }
};

// The fields of a class, with their places in its objects.
class FieldList
{
public:
    // Asks an object to describe itself. All objects of a class have their fields at the same places, so a field that
    // lies elsewhere, such as in a helper that the object owns, is refused with a std::logic_error.
    template <class T>
    static FieldList Of(T& object, std::string_view className = TypeName<T>(), size_t size = sizeof(T));

    void Copy(void* to, const void* from) const
    {
        for (const Field& field : fields)
            field.type->Copy(static_cast<char*>(to) + field.offset, static_cast<const char*>(from) + field.offset);
    }

    // Sets the fields that the value names; all others keep what they have.
    void Read(const DataValue& value, void* object, DataReader& reader) const;
    void Write(const void* object, std::string& json) const;

    // None when there is no operation of that name.
    const Operation* FindOperation(std::string_view name) const;

    struct Field
    {
        const char* name;
        const FieldType* type;
        ptrdiff_t offset;
        const NameKind* kind = nullptr; // of what its texts name
    };

    // None when there is no field of this name.
    const Field* Find(std::string_view name) const;

private:
    friend class Fields;

    static void ReadField(const Field& field, const DataValue& value, void* object, DataReader& reader);

    std::vector<Field> fields;
    std::vector<std::pair<const char*, std::shared_ptr<const Operation>>> operations;
};

template <class T>
const FieldType& FieldTypeOf();

template <class T>
class EntriesFieldType;

// What a class passes its fields to in Describe: `fields("speed", speed)("range", range);`
// A component also names the operations that layouts may call: `fields.Operation("Buy", &ShopView::Buy);`
class Fields
{
public:
    template <class T>
    Fields& operator()(const char* name, T& field)
    {
        Add(name, FieldTypeOf<T>(), &field);
        return *this;
    }

    // A text, or several, that name something which must exist. An empty one names nothing.
    template <class T>
    Fields& operator()(const char* name, T& field, const NameKind& kind)
    {
        Add(name, FieldTypeOf<T>(), &field, &kind);
        return *this;
    }

    // A list whose entries stand by themselves: a wrong one is told and left out. It is filled once everything else of
    // the file is there.
    template <class T>
    Fields& Entries(const char* name, std::vector<T>& field)
    {
        static const EntriesFieldType<std::vector<T>> type;
        Add(name, type, &field);
        return *this;
    }

    // A plain value that copies take over, but no file sets.
    template <class T>
    Fields& Copied(T& field)
    {
        static const CopiedFieldType<T> type;
        Add("", type, &field);
        return *this;
    }

    template <class T>
    Fields& Operation(const char* name, void (T::*operation)())
    {
        list.operations.emplace_back(name, std::make_shared<PlainOperation<T>>(operation));
        return *this;
    }
    template <class T, class A>
    Fields& Operation(const char* name, void (T::*operation)(A))
    {
        list.operations.emplace_back(name, std::make_shared<ArgumentOperation<T, A>>(operation));
        return *this;
    }

private:
    friend class FieldList;

    Fields(FieldList& list, const void* start, const ObjectBounds& bounds)
        : list(list), start(static_cast<const char*>(start)), bounds(bounds)
    {
    }
    void Add(const char* name, const FieldType& type, const void* field, const NameKind* kind = nullptr);

    FieldList& list;
    const char* start; // where the places are counted from
    ObjectBounds bounds;
};

template <class T>
FieldList FieldList::Of(T& object, std::string_view className, size_t size)
{
    FieldList list;
    Fields fields(list, &object, ObjectBounds::Of(object, className, size));
    object.Describe(fields);
    return list;
}

#include "Engine/Data/FieldTypes.h"

// Reads a record from a file of its own. Fails with a DataError.
template <class T>
T ReadRecord(const std::string& file)
{
    T record;
    DataReader reader(file);
    FieldTypeOf<T>().Read(reader.Parse(), &record, reader);
    reader.Finish();
    return record;
}
