/*
 * Gives each C++ type that may stand in a data file an object that reads, copies and, for many,
 * writes it through untyped pointers. FieldKind picks the class for a type at compile time, and
 * FieldTypeOf holds the one shared instance. Lists, arrays, sets and maps call FieldTypeOf again
 * for their items, and records go through a FieldList, so nested data is handled by recursion down
 * to the ReadField and WriteField overloads. Faults in the data are told to the DataReader, not
 * returned by Read.
 */
#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Maths/Ranges.h"

// A range of layers as bits: a list of layer names, or a number.
struct LayerMask
{
    uint32_t bits = 0;

    // The shift binds before the last &, so bits of 9 hold layers 0 and 3. Masking with 31 keeps
    // the shift below 32, beyond which it would be undefined.
    bool Has(int layer) const { return bits >> (layer & 31) & 1; }
    bool operator==(const LayerMask&) const = default;
};

// Each reads one kind of value. False, with an error told, when the value is of another kind.
bool ReadField(const DataValue& value, bool& field, DataReader& reader);
bool ReadField(const DataValue& value, int& field, DataReader& reader);
bool ReadField(const DataValue& value, int64_t& field, DataReader& reader);
bool ReadField(const DataValue& value, float& field, DataReader& reader);
bool ReadField(const DataValue& value, double& field, DataReader& reader);
bool ReadField(const DataValue& value, std::string& field, DataReader& reader);
bool ReadField(const DataValue& value, DateTime& field, DataReader& reader); // "2024-03-09T14:05:00.0000000Z"
bool ReadField(const DataValue& value, Vector2& field, DataReader& reader);
bool ReadField(const DataValue& value, Vector3& field, DataReader& reader);
bool ReadField(const DataValue& value, Vector4& field, DataReader& reader);
bool ReadField(const DataValue& value, Quaternion& field, DataReader& reader); // as Euler angles
bool ReadField(const DataValue& value, Colour& field, DataReader& reader);     // "#rrggbb" or "#rrggbbaa"
bool ReadField(const DataValue& value, Gradient& field, DataReader& reader);   // [[time, colour], ...]
// [[time, value, in, out], ...]; without slopes smooth.
bool ReadField(const DataValue& value, Curve& field, DataReader& reader);
bool ReadField(const DataValue& value, Bounds& field, DataReader& reader); // {"centre": [...], "size": [...]}
bool ReadField(const DataValue& value, LayerMask& field, DataReader& reader);
bool ReadField(const DataValue& value, RangedFloat& field, DataReader& reader); // a number or [lowest, highest]

void WriteField(bool field, std::string& json);
void WriteField(int64_t field, std::string& json);
void WriteField(double field, std::string& json);
void WriteField(float field, std::string& json);
void WriteField(std::string_view field, std::string& json);
void WriteField(const DateTime& field, std::string& json);
// Without this overload an int would convert equally well to bool, int64_t, float or double, and
// the call would be ambiguous.
inline void WriteField(int field, std::string& json)
{
    WriteField(int64_t{field}, json);
}

// Writes "[a,b]" or "{a,b}", where write(item) adds each one.
template <class List, class WriteItem>
void WriteItems(const List& list, std::string_view brackets, std::string& json, WriteItem write)
{
    // The brackets must be two characters, the opening and the closing one. A comma goes before
    // each item but the first, so an empty list gives just the brackets.
    json += brackets[0];
    bool isFirst = true;
    for (const auto& item : list)
    {
        if (!isFirst)
            json += ',';
        isFirst = false;
        write(item);
    }
    json += brackets[1];
}

// A number of an enum, or its name. None after an error.
bool ReadEnum(const DataValue& value, std::span<const EnumName> names, int& number, DataReader& reader);

// A list of names, or the sum of their numbers.
bool ReadFlags(const DataValue& value, std::span<const EnumName> names, int& bits, DataReader& reader);
template <NamedEnum E>
bool ReadField(const DataValue& value, Flags<E>& field, DataReader& reader)
{
    return ReadFlags(value, NamesOf(E{}), field.bits, reader);
}

// Met by a type as soon as a ReadField takes it by reference, which is all that a new plain type
// needs. Such a reference allows no conversion between numbers, so an enum does not pass as an
// int.
template <class T>
concept PlainField = requires(const DataValue& value, T& field, DataReader& reader)
{
    ReadField(value, field, reader);
};

template <class T>
class PlainFieldType final : public FieldType
{
public:
    void Read(const DataValue& value, void* field, DataReader& reader) const override
    {
        ReadField(value, *static_cast<T*>(field), reader);
    }
    void Copy(void* to, const void* from) const override { *static_cast<T*>(to) = *static_cast<const T*>(from); }
    int FloatCount() const override
    {
        // The size is divided by that of a float, so a type may join this list only if it consists
        // of nothing but floats: a Vector3 of three gives 3. All other types, double among them,
        // give 0.
        constexpr bool isMixable = std::is_same_v<T, float> || std::is_same_v<T, Vector2> ||
                                   std::is_same_v<T, Vector3> || std::is_same_v<T, Vector4> ||
                                   std::is_same_v<T, Colour>;
        return isMixable ? sizeof(T) / sizeof(float) : 0;
    }
    size_t PlainSize() const override { return std::is_trivially_copyable_v<T> ? sizeof(T) : 0; }
    void Write(const void* field, std::string& json) const override
    {
        // Decided at compile time. A type that no WriteField accepts, such as LayerMask here,
        // still compiles and throws from the base when it is written.
        if constexpr (requires(const T& value) { WriteField(value, json); })
            WriteField(*static_cast<const T*>(field), json);
        else
            FieldType::Write(field, json);
    }
};

// An enum may have values beyond its names: `bool ReadOwnValue(const DataValue&, E&, DataReader&)` beside it reads
// them, and returns false for all others.
template <class T>
class EnumFieldType final : public FieldType
{
public:
    void Read(const DataValue& value, void* field, DataReader& reader) const override
    {
        if constexpr (requires(T & own) { ReadOwnValue(value, own, reader); })
            if (ReadOwnValue(value, *static_cast<T*>(field), reader))
                return;
        // Stays empty for an enum without names, and ReadEnum then accepts each integer that fits
        // an int.
        std::span<const EnumName> names;
        if constexpr (NamedEnum<T>)
            names = NamesOf(T{});
        int number;
        // After an error number may be unset or hold a refused value, so the field is assigned
        // only on success.
        if (ReadEnum(value, names, number, reader))
            *static_cast<T*>(field) = static_cast<T>(number);
    }
    void Copy(void* to, const void* from) const override { *static_cast<T*>(to) = *static_cast<const T*>(from); }
    size_t PlainSize() const override { return sizeof(T); }
    void Write(const void* field, std::string& json) const override
    {
        const T value = *static_cast<const T*>(field);
        if constexpr (NamedEnum<T>)
            WriteField(ToText(value), json);
        else
            WriteField(static_cast<int>(value), json);
    }
};

// A record with fields of its own.
template <class T>
class RecordFieldType final : public FieldType
{
public:
    void Read(const DataValue& value, void* field, DataReader& reader) const override
    {
        Fields().Read(value, field, reader);
    }

    // Assigned first for what is not described, then field by field for references.
    void Copy(void* to, const void* from) const override
    {
        *static_cast<T*>(to) = *static_cast<const T*>(from);
        // Must come after the assignment, which takes references over as they stand and would undo
        // what this pass sets.
        Fields().Copy(to, from);
    }
    void Write(const void* field, std::string& json) const override { Fields().Write(field, json); }

private:
    static const FieldList& Fields()
    {
        // Built once, on first use, from a sample record that is gone right after. That works
        // because a field is kept as an offset and not as an address. The record must be default
        // constructible, and its Describe must not depend on the values in it.
        static const FieldList fields = []
        {
            T record{};
            return FieldList::Of(record);
        }();
        return fields;
    }
};

template <class T>
void WriteList(const void* field, std::string& json)
{
    using Item = typename T::value_type;
    WriteItems(*static_cast<const T*>(field), "[]", json,
               [&](const Item& item) { FieldTypeOf<Item>().Write(&item, json); });
}

template <class T>
class ListFieldType final : public FieldType
{
    using Item = typename T::value_type;

public:
    void Read(const DataValue& value, void* field, DataReader& reader) const override
    {
        if (!value.IsList())
            return reader.Error("must be a list");
        T& list = *static_cast<T*>(field);
        // Clearing first makes resize create fresh items. Otherwise a record in the list would
        // keep old values in the fields that the data does not mention.
        list.clear();
        // Sized in one go before the items are read: references and checks of required fields keep
        // addresses within the items, and growing step by step would move them.
        list.resize(value.Size());
        for (int i = 0; i < value.Size(); ++i)
        {
            const DataReader::Place place(reader, "[" + std::to_string(i) + "]");
            // A vector of bool packs its items into bits, which have no address to hand on. An
            // item that cannot be read becomes false.
            if constexpr (std::is_same_v<Item, bool>)
            {
                bool item = false;
                ReadField(value.At(i), item, reader);
                list[i] = item;
            }
            else
                FieldTypeOf<Item>().Read(value.At(i), &list[i], reader);
        }
    }
    void Copy(void* to, const void* from) const override
    {
        const T& source = *static_cast<const T*>(from);
        T& list = *static_cast<T*>(to);
        // Plain items are copied by assignment, and so is a vector of bool, which has no
        // addressable items. The others go through their own type, so that each Ref in a list gets
        // its twin.
        if constexpr (PlainField<Item> || std::is_same_v<Item, bool>)
            list = source;
        else
        {
            list.resize(source.size());
            for (size_t i = 0; i < source.size(); ++i)
                FieldTypeOf<Item>().Copy(&list[i], &source[i]);
        }
    }
    void Write(const void* field, std::string& json) const override { WriteList<T>(field, json); }
};

// A list in which each item occurs once.
template <class T>
class SetFieldType final : public FieldType
{
public:
    void Read(const DataValue& value, void* field, DataReader& reader) const override
    {
        // Items of a set cannot be changed in place, so they are read into a vector first: [3, 1,
        // 3] becomes 1 and 3 without an error. The vector is gone when Read returns, so the items
        // must be complete by then. A value that is no list empties the set.
        std::vector<typename T::value_type> items;
        FieldTypeOf<decltype(items)>().Read(value, &items, reader);
        *static_cast<T*>(field) = T(items.begin(), items.end());
    }
    void Copy(void* to, const void* from) const override { *static_cast<T*>(to) = *static_cast<const T*>(from); }
    void Write(const void* field, std::string& json) const override { WriteList<T>(field, json); }
};

template <class T>
class ArrayFieldType final : public FieldType
{
    using Item = typename T::value_type;

public:
    void Read(const DataValue& value, void* field, DataReader& reader) const override
    {
        T& array = *static_cast<T*>(field);
        // A wrong count leaves the array as it was. Unlike a list, the array is not cleared before
        // reading, so items keep their defaults where the data says nothing.
        if (!value.IsList() || value.Size() != static_cast<int>(array.size()))
            return reader.Error("must be a list of " + std::to_string(array.size()));
        for (int i = 0; i < value.Size(); ++i)
        {
            const DataReader::Place place(reader, "[" + std::to_string(i) + "]");
            FieldTypeOf<Item>().Read(value.At(i), &array[i], reader);
        }
    }
    void Copy(void* to, const void* from) const override
    {
        for (size_t i = 0; i < std::tuple_size_v<T>; ++i)
            FieldTypeOf<Item>().Copy(&(*static_cast<T*>(to))[i], &(*static_cast<const T*>(from))[i]);
    }
    void Write(const void* field, std::string& json) const override { WriteList<T>(field, json); }
};

// An object whose keys are any texts, or the names of an enum.
template <class T>
class MapFieldType final : public FieldType
{
    using Key = typename T::key_type;
    using Item = typename T::mapped_type;

public:
    void Read(const DataValue& value, void* field, DataReader& reader) const override
    {
        if (!value.IsObject())
            return reader.Error("must be an object");
        T& map = *static_cast<T*>(field);
        map.clear();
        for (int i = 0; i < value.Size(); ++i)
        {
            const std::string& name = value.KeyAt(i);
            if (name == TypeMember)
                continue;
            const DataReader::Place place(reader, name);
            Key key{};
            // The entry is created only once its key is known. A map does not move its entries
            // when others are added, so the address passed on stays good while the rest is read.
            // An unknown name is told, and the next keys are still read.
            if (ReadKey(name, key))
                FieldTypeOf<Item>().Read(value.At(i), &map[key], reader);
            else
                reader.Error("there is no such name");
        }
    }
    void Copy(void* to, const void* from) const override
    {
        T& map = *static_cast<T*>(to);
        map.clear();
        for (const auto& [key, item] : *static_cast<const T*>(from))
            FieldTypeOf<Item>().Copy(&map[key], &item);
    }
    void Write(const void* field, std::string& json) const override
    {
        WriteItems(*static_cast<const T*>(field), "{}", json,
                   [&](const auto& entry)
                   {
                       // JSON allows only texts as keys, which a std::string and a named enum both
                       // give, and which ReadKey turns back.
                       FieldTypeOf<Key>().Write(&entry.first, json);
                       json += ':';
                       FieldTypeOf<Item>().Write(&entry.second, json);
                   });
    }

private:
    static bool ReadKey(const std::string& name, Key& key)
    {
        if constexpr (std::is_same_v<Key, std::string>)
            return key = name, true;
        else
            return FromText(name, key);
    }
};

// A reference to an object, a component or an interface of a component.
template <class T>
class RefFieldType final : public FieldType
{
public:
    void Read(const DataValue& value, void* field, DataReader& reader) const override
    {
        // Null stands for the scene object itself; otherwise the key tells the reader which
        // component or interface to look for.
        const TypeKey* component = nullptr;
        if constexpr (!std::is_same_v<T, SceneObject>)
            component = &KeyOf<T>();
        // The setter gets the field as an argument and captures nothing, so the reader can call it
        // after Read has returned. The target must already point to the T itself: a cast from
        // void* cannot adjust the address of an interface within its component.
        reader.ReadReference(value, component, field,
                             [](void* field, void* target) { *static_cast<Ref<T>*>(field) = static_cast<T*>(target); });
    }
    // Stores what Twin returns, not the reference itself, which is why containers and records copy
    // their items through FieldTypeOf.
    void Copy(void* to, const void* from) const override
    {
        *static_cast<Ref<T>*>(to) = static_cast<const Ref<T>*>(from)->Twin();
    }
};

// A pointer to an asset, which is shared and lives as long as the program.
template <class T>
class AssetFieldType final : public FieldType
{
public:
    void Read(const DataValue& value, void* field, DataReader& reader) const override
    {
        T*& pointer = *static_cast<T**>(field);
        if (value.IsNull())
        {
            pointer = nullptr;
            return;
        }
        // Null in the data clears the pointer, but an asset that is not found or is of another
        // type leaves it as it was.
        Asset* asset = reader.ReadAsset(value);
        if (!asset)
            return;
        if (T* typed = dynamic_cast<T*>(asset))
            pointer = typed;
        else
            reader.Error("the asset is not a " + std::string(TypeName<T>()));
    }
    void Copy(void* to, const void* from) const override { *static_cast<T**>(to) = *static_cast<T* const*>(from); }
    size_t PlainSize() const override { return sizeof(T*); }
};

template <class T>
class EntriesFieldType final : public FieldType
{
    using Item = typename T::value_type;

public:
    void Read(const DataValue& value, void* field, DataReader& reader) const override
    {
        static_cast<T*>(field)->clear();
        // The reader decides how many entries there are: it appends each with Add and can take the
        // last one back with RemoveLast, without knowing T. The container is emptied beforehand,
        // so old entries do not remain.
        reader.ReadEntries(value, {field, Add, RemoveLast});
    }
    void Copy(void* to, const void* from) const override { FieldTypeOf<T>().Copy(to, from); }

private:
    static void Add(void* field, const DataValue& value, DataReader& reader)
    {
        FieldTypeOf<Item>().Read(value, &static_cast<T*>(field)->emplace_back(), reader);
    }
    static void RemoveLast(void* field) { static_cast<T*>(field)->pop_back(); }
};

// The fallback for types that no specialization below matches: they count as records, and the
// assertion replaces a long template error with a plain message when Describe is missing.
template <class T>
struct FieldKind
{
    static_assert(
        requires(T & record, Fields& fields) { record.Describe(fields); },
        "The type of this field is not known to data files: give it an operation Describe");
    using Type = RecordFieldType<T>;
};
template <class T>
requires PlainField<T>
struct FieldKind<T>
{
    using Type = PlainFieldType<T>;
};
// An enum must not get a ReadField of its own, or it would match the specialization above as well
// and the choice would be ambiguous. ReadOwnValue is the way to add values.
template <class T>
requires std::is_enum_v<T>
struct FieldKind<T>
{
    using Type = EnumFieldType<T>;
};
template <class T>
struct FieldKind<std::vector<T>>
{
    using Type = ListFieldType<std::vector<T>>;
};
template <class T, size_t N>
struct FieldKind<std::array<T, N>>
{
    using Type = ArrayFieldType<std::array<T, N>>;
};
template <class T, class Order>
struct FieldKind<std::set<T, Order>>
{
    using Type = SetFieldType<std::set<T, Order>>;
};
template <class Key, class T, class Order>
struct FieldKind<std::map<Key, T, Order>>
{
    using Type = MapFieldType<std::map<Key, T, Order>>;
};
template <class T>
struct FieldKind<Ref<T>>
{
    using Type = RefFieldType<T>;
};
// Every bare pointer is taken for an asset. Objects and components in a scene are held in a Ref
// instead.
template <class T>
struct FieldKind<T*>
{
    using Type = AssetFieldType<T>;
};

// One instance per type, made on first use and kept until the program ends, so field lists can
// hold its address. It is shared by all fields of that type and must therefore stay without state.
template <class T>
const FieldType& FieldTypeOf()
{
    static const typename FieldKind<T>::Type type;
    return type;
}
