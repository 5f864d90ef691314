#include "Global/Preference/StoredValue.h"

namespace
{
std::map<std::string, const StoredType*, std::less<>>& StoredTypes()
{
    static std::map<std::string, const StoredType*, std::less<>> types;
    return types;
}
}

void StoredType::Register()
{
    StoredTypes()[name] = this;
}

const std::map<std::string, const StoredType*, std::less<>>& StoredType::All()
{
    return StoredTypes();
}

const StoredType* StoredType::Find(std::string_view name)
{
    const auto found = StoredTypes().find(name);
    return found == StoredTypes().end() ? nullptr : found->second;
}

StoredValue StoredValue::Snapshot() const
{
    const bool isOwned = value.use_count() > 0;
    if (isOwned || !value)
        return *this;
    const std::shared_ptr<void> copy = type->Create();
    type->Fields().Copy(copy.get(), value.get());
    return StoredValue(*type, copy);
}

void StoredValue::ConvertTo(const StoredType& wanted, void* result) const
{
    if (!type || type->Name() != wanted.Name())
        throw InvalidConversion("A stored " + (type ? type->Name() : "empty value") + " cannot become a " +
                                wanted.Name());
    std::string json;
    type->Fields().Write(value.get(), json);
    DataReader reader("stored value");
    wanted.Fields().Read(reader.Parse(json), result, reader);
}
