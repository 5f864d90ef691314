/*
 * Turns data values into the members of C++ objects, and members back into JSON text. A FieldList
 * knows each field by name, type and offset; Read finds the field for a key and hands the address
 * at that offset to the type, which for plain values ends in a ReadField overload. Those tell a
 * fault to the DataReader and return false, so that reading can go on with the next value. Writing
 * has no reader to tell and throws instead.
 */
#include "Engine/Data/Fields.h"

#include "Engine/Data/RequiredFields.h"
#include "Engine/Objects/Layers.h"

#include <fmt/ranges.h>
#include <nlohmann/json.hpp>

#include <cmath>
#include <limits>

// One unsigned comparison covers both ends, as an address before the start wraps round to a huge
// distance. With a size of 64, a distance of 63 passes, while 64 and a member 4 bytes before the
// start are refused.
void ObjectBounds::Require(const void* member, std::string_view memberName) const
{
    const auto distance = reinterpret_cast<uintptr_t>(member) - reinterpret_cast<uintptr_t>(start);
    if (distance >= size)
        throw std::logic_error(fmt::format("{}: {} lies outside of its objects", className, memberName));
}

// The offset, unlike the address, also serves other objects of the same class, but only if the
// member lies within the described one, hence the check first. Type and kind are kept by address
// and must outlive the list.
void Fields::Add(const char* name, const FieldType& type, const void* field, const NameKind* kind)
{
    bounds.Require(field, fmt::format("the field \"{}\"", name));
    list.fields.push_back({name, &type, static_cast<const char*>(field) - start, kind});
}

// Reached by types that do not override it, and by PlainFieldType for values without a WriteField,
// so a missing writer ends in an exception.
void FieldType::Write(const void*, std::string&) const
{
    throw std::invalid_argument("a value of this type cannot be written");
}

void FieldList::Write(const void* object, std::string& json) const
{
    WriteItems(fields, "{}", json,
               [&](const Field& field)
               {
                   // Converted by hand, as a plain const char* would choose the bool overload and
                   // write true instead of the name.
                   WriteField(std::string_view(field.name), json);
                   json += ':';
                   field.type->Write(static_cast<const char*>(object) + field.offset, json);
               });
}

// Once the reader has looked up what they name.
static void CheckRequiredFields(std::span<const FieldList::Field> fields, const void* object, DataReader& reader)
{
    for (const FieldList::Field& field : fields)
        if (const auto* required = dynamic_cast<const RequiredKind*>(field.kind))
        {
            const DataReader::Place place(reader, field.name);
            // The check keeps the address of the field, so the object must neither move nor die
            // before the reader runs it.
            reader.ReadLater(
                [required, value = static_cast<const char*>(object) + field.offset, &reader](SceneObject*)
                {
                    // What could not be read would be told again as missing.
                    if (!reader.HasErrors() && !required->IsSet(value))
                        reader.Error("must be set");
                });
        }
}

// A value of the wrong form returns at once, before the required fields are checked. After the
// short form the loop is skipped, but that check still runs.
void FieldList::Read(const DataValue& value, void* object, DataReader& reader) const
{
    if (!value.IsObject())
    {
        // "Text": "Play" sets the first field.
        if (fields.empty() || value.IsNull() || reader.IsForeign())
            return reader.Error("must be an object with fields");
        ReadField(fields[0], value, object, reader);
    }
    for (int i = 0; value.IsObject() && i < value.Size(); ++i)
    {
        const std::string& key = value.KeyAt(i);
        if (key == "class" || key == TypeMember)
            continue;
        const DataReader::Place place(reader, key);
        // Looked up before the exemption below: a described field named like EnabledMember is read
        // as usual, and only without one is that key passed over in silence.
        if (const Field* field = Find(key))
            ReadField(*field, value.At(i), object, reader);
        else if (key != EnabledMember && !reader.IsForeign())
            reader.Error("there is no such field");
    }
    CheckRequiredFields(fields, object, reader);
}

// Fields say by their names that they are one: "radius", "zoneRadius", "radiusPointDetect".
static bool IsRadiusField(std::string_view name)
{
    return name.starts_with("radius") || name.ends_with("Radius");
}

// Only a single number is tested for its sign; numbers within a list or an object are not. A
// refused value leaves the field as it was and skips the check of names.
void FieldList::ReadField(const Field& field, const DataValue& value, void* object, DataReader& reader)
{
    if (value.IsNumber() && value.Number() < 0.0 && IsRadiusField(field.name))
        return reader.Error("must not be negative");
    field.type->Read(value, static_cast<char*>(object) + field.offset, reader);
    if (field.kind && !reader.IsForeign())
        reader.CheckNames(value, *field.kind);
}

const Operation* FieldList::FindOperation(std::string_view name) const
{
    for (const auto& [known, operation] : operations)
        if (known == name)
            return operation.get();
    return nullptr;
}

// The result points into the list, so adding a field later can leave it dangling.
const FieldList::Field* FieldList::Find(std::string_view name) const
{
    const auto field = std::find_if(fields.begin(), fields.end(), [&](const Field& f) { return f.name == name; });
    return field == fields.end() ? nullptr : &*field;
}

namespace
{
bool Fail(DataReader& reader, std::string_view message)
{
    reader.Error(message);
    return false;
}

bool FitsFloat(double number, float& result)
{
    // Only a finite number can be too large: 1e39 is refused, as casting it would be undefined,
    // while an infinity passes and stays one. On failure the result is untouched.
    if (std::isfinite(number) && std::abs(number) > std::numeric_limits<float>::max())
        return false;
    result = static_cast<float>(number);
    return true;
}

// The keys of a curve are written in the order of their times.
template <class Key>
bool IsInOrder(float time, const std::vector<Key>& before, DataReader& reader)
{
    return before.empty() || time >= before.back().time ||
           Fail(reader, "its time must not be before that of the last one");
}

// Reads a list of as many numbers as there are in `numbers`.
bool ReadNumbers(const DataValue& value, std::span<float> numbers, DataReader& reader)
{
    const auto isNumber = [&](int i) { return value.At(i).IsNumber(); };
    // Count and types are tested before anything is stored. A number beyond the range of a float,
    // however, stops the last loop with the earlier ones already written, which is why callers
    // pass a local array and fill their field only on success.
    bool fits = value.IsList() && value.Size() == static_cast<int>(numbers.size());
    for (int i = 0; fits && i < value.Size(); ++i)
        fits = isNumber(i);
    if (!fits)
        return Fail(reader, fmt::format("must be a list of {} numbers", numbers.size()));
    for (size_t i = 0; i < numbers.size(); ++i)
        if (!FitsFloat(value.At(static_cast<int>(i)).Number(), numbers[i]))
            return Fail(reader, "is out of range");
    return true;
}
}

bool ReadField(const DataValue& value, bool& field, DataReader& reader)
{
    if (!value.IsBool())
        return Fail(reader, "must be true or false");
    field = value.Bool();
    return true;
}

bool ReadField(const DataValue& value, int& field, DataReader& reader)
{
    // Read with 64 bits first, so that 3000000000 is told as out of range instead of being cut to
    // fit.
    int64_t number = 0;
    if (!ReadField(value, number, reader))
        return false;
    if (number < std::numeric_limits<int>::min() || number > std::numeric_limits<int>::max())
        return Fail(reader, "is out of range");
    field = static_cast<int>(number);
    return true;
}

bool ReadField(const DataValue& value, int64_t& field, DataReader& reader)
{
    if (!value.IsInteger())
        return Fail(reader, "must be a whole number");
    field = value.Integer();
    return true;
}

bool ReadField(const DataValue& value, double& field, DataReader& reader)
{
    // JSON has no number for infinity, so this text stands for it, the same one that WriteNumber
    // writes. The float overload accepts it through this one.
    if (value.IsText() && value.Text() == "infinity")
        field = std::numeric_limits<double>::infinity();
    else if (value.IsNumber())
        field = value.Number();
    else
        return Fail(reader, "must be a number");
    return true;
}

bool ReadField(const DataValue& value, float& field, DataReader& reader)
{
    double number = 0.0;
    if (!ReadField(value, number, reader))
        return false;
    return FitsFloat(number, field) || Fail(reader, "is out of range");
}

bool ReadField(const DataValue& value, std::string& field, DataReader& reader)
{
    if (!value.IsText())
        return Fail(reader, "must be a text");
    field = value.Text();
    return true;
}

bool ReadField(const DataValue& value, DateTime& field, DataReader& reader)
{
    if (!value.IsText() || !DateTime::Parse(value.Text(), field))
        return Fail(reader, "must be a date such as \"2024-03-09T14:05:00Z\"");
    return true;
}

bool ReadField(const DataValue& value, Vector2& field, DataReader& reader)
{
    float numbers[2];
    if (!ReadNumbers(value, numbers, reader))
        return false;
    field = {numbers[0], numbers[1]};
    return true;
}

bool ReadField(const DataValue& value, Vector3& field, DataReader& reader)
{
    float numbers[3];
    if (!ReadNumbers(value, numbers, reader))
        return false;
    field = {numbers[0], numbers[1], numbers[2]};
    return true;
}

bool ReadField(const DataValue& value, Vector4& field, DataReader& reader)
{
    float numbers[4];
    if (!ReadNumbers(value, numbers, reader))
        return false;
    field = {numbers[0], numbers[1], numbers[2], numbers[3]};
    return true;
}

bool ReadField(const DataValue& value, Quaternion& field, DataReader& reader)
{
    Vector3 angles;
    if (!ReadField(value, angles, reader))
        return false;
    field = Quaternion::Euler(angles);
    return true;
}

bool ReadField(const DataValue& value, Colour& field, DataReader& reader)
{
    if (!value.IsText() || !Colour::Parse(value.Text(), field))
        return Fail(reader, "must be a colour such as \"#ff8000\" or \"#ff8000ff\"");
    return true;
}

bool ReadField(const DataValue& value, Gradient& field, DataReader& reader)
{
    if (!value.IsList())
        return Fail(reader, "must be a list of [time, colour]");
    // Collected aside and moved into the field at the end, so a fault in a late key leaves the old
    // gradient whole.
    Gradient gradient;
    for (int i = 0; i < value.Size(); ++i)
    {
        const DataReader::Place place(reader, "[" + std::to_string(i) + "]");
        const DataValue entry = value.At(i);
        Gradient::Key key;
        if (!entry.IsList() || entry.Size() != 2)
            return Fail(reader, "must be [time, colour]");
        if (!ReadField(entry.At(0), key.time, reader) || !ReadField(entry.At(1), key.colour, reader) ||
            !IsInOrder(key.time, gradient.keys, reader))
            return false;
        gradient.keys.push_back(key);
    }
    field = std::move(gradient);
    return true;
}

bool ReadField(const DataValue& value, Curve& field, DataReader& reader)
{
    if (!value.IsList())
        return Fail(reader, "must be a list of [time, value] or [time, value, slope before, slope after]");
    std::vector<Curve::Key> keys;
    std::vector<bool> isSmooth;
    for (int i = 0; i < value.Size(); ++i)
    {
        const DataReader::Place place(reader, "[" + std::to_string(i) + "]");
        const DataValue entry = value.At(i);
        // Four numbers bring their own slopes. Every other entry must be two numbers, so three are
        // refused, and its slopes stay 0 until they are worked out below.
        float numbers[4] = {};
        const bool hasSlopes = entry.IsList() && entry.Size() == 4;
        if (!ReadNumbers(entry, std::span(numbers, hasSlopes ? 4 : 2), reader) || !IsInOrder(numbers[0], keys, reader))
            return false;
        keys.push_back({numbers[0], numbers[1], numbers[2], numbers[3]});
        isSmooth.push_back(!hasSlopes);
    }

    // A key without slopes follows the line between its neighbours.
    const auto slope = [&](size_t from, size_t to)
    {
        // Two keys may share a time, and a lone key is its own neighbour on both sides. The length
        // is then 0, and the slope becomes flat instead of dividing by it.
        const float length = keys[to].time - keys[from].time;
        return length == 0.0f ? 0.0f : (keys[to].value - keys[from].value) / length;
    };
    std::vector<Curve::Key> result = keys;
    // Neighbours are clamped to the ends of the list. For the keys [0, 0], [1, 2], [2, 2] the
    // middle slope is (2 - 0) / (2 - 0) = 1, the first is (2 - 0) / 1 = 2 and the last is (2 - 2)
    // / 1 = 0.
    for (size_t i = 0; i < keys.size(); ++i)
        if (isSmooth[i])
            result[i].inSlope = result[i].outSlope = slope(i == 0 ? 0 : i - 1, std::min(i + 1, keys.size() - 1));
    field = Curve(std::move(result));
    return true;
}

bool ReadField(const DataValue& value, Bounds& field, DataReader& reader)
{
    if (!value.IsObject() || value.Size() != 2 || !value.Has("centre") || !value.Has("size"))
        return Fail(reader, "must be {\"centre\": [x, y, z], \"size\": [x, y, z]}");
    Vector3 centre, size;
    if (!ReadField(value["centre"], centre, reader) || !ReadField(value["size"], size, reader))
        return false;
    field = Bounds::FromSize(centre, size);
    return true;
}

bool ReadField(const DataValue& value, RangedFloat& field, DataReader& reader)
{
    if (!value.IsList())
    {
        if (!ReadField(value, field.minValue, reader))
            return false;
        field.maxValue = field.minValue;
        return true;
    }
    Vector2 ends;
    if (!ReadField(value, ends, reader))
        return false;
    field = {ends.x, ends.y};
    return true;
}

bool ReadField(const DataValue& value, LayerMask& field, DataReader& reader)
{
    if (value.IsInteger())
    {
        // The cast keeps the low 32 bits, so -1 selects all of them.
        field.bits = static_cast<uint32_t>(value.Integer());
        return true;
    }
    if (!value.IsList())
        return Fail(reader, "must be a list of layer names");
    LayerMask mask;
    for (int i = 0; i < value.Size(); ++i)
    {
        const DataValue name = value.At(i);
        const int layer = name.IsText() ? Layers::Find(name.Text()) : -1;
        if (layer < 0)
            return Fail(reader, fmt::format("[{}] is not the name of a layer", i));
        mask.bits |= 1u << layer;
    }
    field = mask;
    return true;
}

bool ReadEnum(const DataValue& value, std::span<const EnumName> names, int& number, DataReader& reader)
{
    // Holds number by reference, so it compares correctly only after ReadField has stored the
    // integer there.
    const auto isNumber = [&](const EnumName& entry) { return entry.value == number; };
    if (value.IsInteger() && !ReadField(value, number, reader))
        return false;
    // Without names every integer that fits is taken. With names, an unknown integer falls through
    // to the error at the end, and number is already overwritten by then: callers may use it only
    // when the result is true.
    if (value.IsInteger() && (names.empty() || std::any_of(names.begin(), names.end(), isNumber)))
        return true;
    if (value.IsText())
        for (const EnumName& entry : names)
            if (entry.name == value.Text())
            {
                number = entry.value;
                return true;
            }
    std::vector<std::string_view> allowed;
    for (const EnumName& entry : names)
        allowed.push_back(entry.name);
    return Fail(reader,
                allowed.empty() ? "must be a number" : fmt::format("must be one of {}", fmt::join(allowed, ", ")));
}

bool ReadFlags(const DataValue& value, std::span<const EnumName> names, int& bits, DataReader& reader)
{
    if (value.IsInteger())
        return ReadField(value, bits, reader);
    if (!value.IsList())
        return Fail(reader, "must be a list of names");
    int sum = 0;
    for (int i = 0; i < value.Size(); ++i)
    {
        const DataReader::Place place(reader, fmt::format("[{}]", i));
        int bit = 0;
        // Entries go through ReadEnum, so a number of the enum works as well as its name. Bits 1
        // and 4 make 5, and repeating one changes nothing.
        if (!ReadEnum(value.At(i), names, bit, reader))
            return false;
        sum |= bit;
    }
    bits = sum;
    return true;
}

void WriteField(bool field, std::string& json)
{
    json += field ? "true" : "false";
}

void WriteField(int64_t field, std::string& json)
{
    json += std::to_string(field);
}

namespace
{
// As many digits as it takes to read the same number again.
template <class T>
void WriteNumber(T number, std::string& json)
{
    // Negative infinity and NaN have no form that ReadField would take back, so they end in the
    // exception below.
    if (number == std::numeric_limits<T>::infinity())
        json += "\"infinity\"";
    else if (std::isfinite(number))
        json += fmt::format("{}", number);
    else
        throw std::invalid_argument("not a number cannot be written");
}
}

void WriteField(double field, std::string& json)
{
    WriteNumber(field, json);
}

void WriteField(float field, std::string& json)
{
    // Not passed on to the double overload: 0.1f is written as 0.1, but widened to double it would
    // become 0.10000000149011612.
    WriteNumber(field, json);
}

void WriteField(std::string_view field, std::string& json)
{
    // The library adds the quotes and escapes quotes and line breaks within the text. It throws
    // when the text is not valid UTF-8.
    json += nlohmann::json(field).dump();
}

void WriteField(const DateTime& field, std::string& json)
{
    WriteField(field.ToText(), json);
}
