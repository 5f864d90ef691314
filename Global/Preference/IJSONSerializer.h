#pragma once

#include "Bindero/Core/IBean.h"
#include "Global/Preference/StoredValue.h"

#include <string>
#include <string_view>

// Turns values into JSON text that names their type, and back. May be called from any thread.
class IJSONSerializer : public virtual IBean
{
public:
    // Fails for a value that JSON cannot hold, such as a text that is not UTF-8.
    virtual std::string Serialize(const StoredValue& value) const = 0;

    // Both fail with a DataError for a text that cannot be read.
    virtual StoredValue Deserialize(std::string_view text) const = 0;
    template <class T>
    T Deserialize(std::string_view text) const
    {
        T value{};
        Deserialize(text, FieldTypeOf<T>(), &value);
        return value;
    }

protected:
    virtual void Deserialize(std::string_view text, const FieldType& type, void* value) const = 0;
};
