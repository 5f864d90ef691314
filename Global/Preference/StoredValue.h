#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Maths/Scalar.h"

#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>

// A stored value was asked for as a type that it cannot become.
class InvalidConversion : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// How the stored text names a type. Names must never change.
template <class T>
struct StoredTypeName
{
    static std::string Get() { return std::string(TypeName<T>()); }
};
template <>
inline std::string StoredTypeName<std::string>::Get()
{
    return "text";
}
template <class T>
struct StoredTypeName<std::vector<T>>
{
    static std::string Get() { return "list of " + StoredTypeName<T>::Get(); }
};
template <class T, class Order>
struct StoredTypeName<std::set<T, Order>>
{
    static std::string Get() { return "set of " + StoredTypeName<T>::Get(); }
};
template <class Key, class T, class Order>
struct StoredTypeName<std::map<Key, T, Order>>
{
    static std::string Get() { return "map from " + StoredTypeName<Key>::Get() + " to " + StoredTypeName<T>::Get(); }
};

// A type that the program stores. There is one for each type that is ever saved or loaded, made before main begins, so
// that stored texts find theirs by name.
class StoredType
{
public:
    template <class T>
    static const StoredType& Of()
    {
        return holder<T>;
    }

    // By name.
    static const std::map<std::string, const StoredType*, std::less<>>& All();

    // None when the program stores nothing of this type any more.
    static const StoredType* Find(std::string_view name);

    const std::string& Name() const { return name; }
    std::shared_ptr<void> Create() const { return create(); }
    const FieldType& Fields() const { return fieldType(); }

    // Of booleans and numbers.
    std::optional<double> ToNumber(const void* value) const
    {
        return toNumber ? std::optional(toNumber(value)) : std::nullopt;
    }

private:
    template <class T>
    explicit StoredType(std::type_identity<T>) : name(StoredTypeName<T>::Get())
    {
        create = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
        fieldType = &FieldTypeOf<T>;
        if constexpr (std::is_arithmetic_v<T>)
            toNumber = [](const void* value) { return static_cast<double>(*static_cast<const T*>(value)); };
        Register();
    }
    void Register();

    template <class T>
    static const StoredType holder;

    std::string name;
    std::shared_ptr<void> (*create)();
    const FieldType& (*fieldType)();
    double (*toNumber)(const void*) = nullptr;
};

template <class T>
inline const StoredType StoredType::holder{std::type_identity<T>()};

// A value of any type that the game stores: booleans, numbers, texts, dates, enums with names, records with an
// operation Describe, and lists, sets and maps of these. Or no value.
class StoredValue
{
public:
    StoredValue() = default;
    template <class T>
    explicit StoredValue(const T& value) : StoredValue(StoredType::Of<T>(), std::make_shared<T>(value))
    {
    }
    StoredValue(const StoredType& type, std::shared_ptr<const void> value) : type(&type), value(std::move(value)) {}

    // Refers to a value that its owner keeps and may change.
    template <class T>
    static StoredValue InPlace(const T& value)
    {
        return StoredValue(StoredType::Of<T>(), std::shared_ptr<const void>(std::shared_ptr<void>(), &value));
    }

    // The value as it is now, which nobody changes any more.
    StoredValue Snapshot() const;

    bool HasValue() const { return value != nullptr; }

    // None for no value.
    const StoredType* Type() const { return type; }
    const void* Data() const { return value.get(); }

    // Booleans and numbers convert into each other; everything else must be a T.
    template <class T>
    T Get() const
    {
        if (type == &StoredType::Of<T>())
            return *static_cast<const T*>(value.get());
        if constexpr (std::is_arithmetic_v<T>)
            if (const std::optional<double> number = type ? type->ToNumber(value.get()) : std::nullopt)
                return FromNumber<T>(*number);
        T result{};
        ConvertTo(StoredType::Of<T>(), &result);
        return result;
    }

private:
    template <class T>
    static T FromNumber(double number)
    {
        if constexpr (std::is_same_v<T, bool>)
            return number != 0.0;
        else if constexpr (std::is_same_v<T, int>)
            return RoundToInt(number);
        else if constexpr (std::is_integral_v<T>)
            return static_cast<T>(RoundHalfToEven(number));
        else
            return static_cast<T>(number);
    }

    // Containers that are written alike convert into each other. Fails with an InvalidConversion.
    void ConvertTo(const StoredType& wanted, void* result) const;

    const StoredType* type = nullptr;
    std::shared_ptr<const void> value;
};
